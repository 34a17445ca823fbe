using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Backend;

/// <summary>
/// Gets the player's account from the platform, and signs it in. The user id is a secret and must not be logged.
/// </summary>
public sealed class LoginToFBButton : Component
{
    /// <summary>Whether the button can do anything. Without a backend or a provider, it isn't shown.</summary>
    public static bool IsOfUse =>
        Services.instance.HasBackend && (VxFacebook.instance!.IsInitialized() || VxAppleSignIn.instance!.isAvailable);

    /// <summary>
    /// Whether the player has signed in with the account that the button would use now, and the server knows the
    /// player.
    /// </summary>
    public static bool IsSignedIn =>
        VxPlayerSettings.instance.Model is var player
        && (
            VxUtil.HasText(player.facebookPlayerId)
                ? (Services.instance.account ?? player.facebookPlayerId) == player.facebookPlayerId
                : VxUtil.HasText(player.applePlayerId)
        )
        && VxServerRequestsBackend.instance is { cachedPlayerId.Length: > 0 };

    public void ButtonCallback_OnButtonPress()
    {
        if (!VxAppleSignIn.instance!.isAvailable)
        {
            LoginToFacebook();
            return;
        }

        LoginProviderDialog? chooser = NavigationManager.instance?.GetObject<LoginProviderDialog>();
        chooser?.Show(choice =>
        {
            NavigationManager.instance?.Remove(chooser);
            if (choice is { isCancelled: false, loginProvider: LoginProvider.AppleLogin })
            {
                LoginToApple();
            }
            else if (!choice.isCancelled)
            {
                LoginToFacebook();
            }
        });
    }

    public void LoginToFacebook()
    {
        if (VxFacebook.instance!.IsInitialized())
        {
            VxFacebook.instance.Login(new FBLoginParams { scope = "public_profile", onComplete = OnLoginComplete });
        }
        else
        {
            Host.Current.Log.Info("FACEBOOK NOT INITIALIZED");
        }
    }

    public void LoginToApple()
    {
        if (VxAppleSignIn.instance!.isAvailable)
        {
            VxAppleSignIn.instance.SignIn(OnAppleLoginComplete);
        }
        else
        {
            Host.Current.Log.Info("APPLE NOT AVAILABLE");
        }
    }

    public void OnLoginComplete(FBLoginResponse response)
    {
        VxDebug.DebugLog("Login Complete");
        if (response.isError)
        {
            Host.Current.Log.Info($"FACEBOK ERROR: {response.error}");
        }

        if (!string.IsNullOrWhiteSpace(response.user_id))
        {
            LoginWithFacebookId(response.user_id);
        }
    }

    public void OnAppleLoginComplete(IAppleSignInProvider.SignInResponse response)
    {
        Host.Current.Log.Info($"Cancelled: {response.cancelled}, Error: {response.error}");
        if (response.isError)
        {
            Host.Current.Log.Info($"ERROR: {response.error}");
        }

        if (!string.IsNullOrWhiteSpace(response.user_id))
        {
            LoginWithAppleId(response.user_id);
        }
    }

    public void LoginWithFacebookId(string userId) => SyncGameScreen.instance?.LoginToFacebook(userId);

    public void LoginWithAppleId(string userId) => SyncGameScreen.instance?.LoginToApple(userId);
}
