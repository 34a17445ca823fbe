using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Backend;

/// <summary>Asks with which account to sign in, where there is a choice. Whoever is called back closes it.</summary>
public sealed class LoginProviderDialog : Component
{
    private Action<LoginResponse>? onComplete;

    public static SceneObject Create()
    {
        LoginProviderDialog dialog = new();
        return Ui.Node(
            "LoginProviderDialog",
            UiBox.Fill(),
            dialog,
            new BackKey(dialog.ButtonCallback_OnCancel),
            Looks.Shade(),
            Looks.Panel(
                UiBox.Middle(980, 820),
                Looks.Title("Sign in"),
                Looks.BlueButton("Facebook", UiBox.Top(700, 160, down: 180), dialog.ButtonCallback_OnFacebookLogin),
                Looks.BlueButton("Apple", UiBox.Top(700, 160, down: 370), dialog.ButtonCallback_OnAppleLogin),
                Looks.CreamButton(
                    "Cancel",
                    UiBox.Bottom(420, 136, up: 90),
                    dialog.ButtonCallback_OnCancel,
                    sound: VxSoundSystem.SFXType.CancelPress
                )
            )
        );
    }

    public void Show(Action<LoginResponse>? onComplete)
    {
        this.onComplete = onComplete;
        NavigationManager.instance?.Push(this, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    public void ButtonCallback_OnCancel() => onComplete?.Invoke(new LoginResponse(true, LoginProvider.FacebookLogin));

    public void ButtonCallback_OnAppleLogin() => Complete(LoginProvider.AppleLogin);

    public void ButtonCallback_OnFacebookLogin() => Complete(LoginProvider.FacebookLogin);

    public void Complete(LoginProvider provider) => onComplete?.Invoke(new LoginResponse(false, provider));

    /// <summary>The way of signing in that the player chose, if any.</summary>
    public readonly record struct LoginResponse(bool isCancelled, LoginProvider loginProvider);
}
