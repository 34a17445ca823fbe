using Corvella.Backend;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>The settings' way to the player's account; not there where there is none to be had.</summary>
public sealed class SignInRow : Component
{
    private const string SignIn = "Sign in";

    private readonly Label words = new() { Text = SignIn };

    public static SceneObject Create()
    {
        LoginToFBButton button = new();
        SignInRow signIn = new();
        SceneObject row = InGameSettingsScreen.Row("ui/cloud", signIn.words, button.ButtonCallback_OnButtonPress);
        row.Add(button);
        row.Add(signIn);
        row.SetActive(LoginToFBButton.IsOfUse);
        return row;
    }

    /// <summary>It can be pressed all the same, to take up another account.</summary>
    protected override void OnEnable() => words.Text = LoginToFBButton.IsSignedIn ? "Signed in" : SignIn;
}
