using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Backend;

/// <summary>Gets the player's account from the platform and hands it to the sync screen. A user id is a key: none is logged.</summary>
public sealed class LoginToFBButton : Component
{
    /// <summary>Without a backend and a provider the button would do nothing, and isn't shown.</summary>
    public static bool IsOfUse =>
        Services.instance.HasBackend && (VxFacebook.instance!.IsInitialized() || VxAppleSignIn.instance!.isAvailable);

    /// <summary>The player has named an account, the one that a press would name now, and the server has known it.</summary>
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
