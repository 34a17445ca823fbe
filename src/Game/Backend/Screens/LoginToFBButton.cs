using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;
using VxMatch3;

namespace Corvella.Backend;

/// <summary>
/// Signs the player in with an account of the platform. The account's id is a secret, and must never be in a log.
/// </summary>
public sealed class LoginToFBButton : Component
{
    /// <summary>Whether there are a backend and a provider of accounts. If not, the button isn't shown.</summary>
    public static bool IsOfUse =>
        Services.instance.HasBackend && (VxFacebook.instance!.IsInitialized() || VxAppleSignIn.instance!.isAvailable);

    /// <summary>
    /// Whether the player is signed in with the account that the button would use, and the server knows the player.
    /// </summary>
    public static bool IsSignedIn
    {
        get
        {
            PlayerModel player = VxPlayerSettings.instance.Model;
            bool hasFacebookAccount = VxUtil.HasText(player.facebookPlayerId);
            bool hasAccount = hasFacebookAccount || VxUtil.HasText(player.applePlayerId);
            string? buttonAccount = Services.instance.account ?? player.facebookPlayerId;
            bool hasOtherAccount = hasFacebookAccount && buttonAccount != player.facebookPlayerId;
            bool hasButtonAccount = hasAccount && !hasOtherAccount;
            return hasButtonAccount && VxServerRequestsBackend.instance is { cachedPlayerId.Length: > 0 };
        }
    }

    public void ButtonCallback_OnButtonPress()
    {
        if (!VxAppleSignIn.instance!.isAvailable)
        {
            LoginToFacebook();
            return;
        }

        LoginProviderDialog? chooser = NavigationManager.instance?.GetObject<LoginProviderDialog>();
        chooser?.Show(OnChoice);

        void OnChoice(LoginProviderDialog.LoginResponse choice)
        {
            NavigationManager.instance?.Remove(chooser);
            if (choice.isCancelled)
            {
                return;
            }

            if (choice.loginProvider == LoginProvider.AppleLogin)
            {
                LoginToApple();
            }
            else
            {
                LoginToFacebook();
            }
        }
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
