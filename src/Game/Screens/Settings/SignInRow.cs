using Corvella.Backend;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>The button in the settings that signs the player in. Hidden if the game has no accounts.</summary>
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

    /// <summary>Shows whether the player is signed in. The button can still change the account.</summary>
    protected override void OnEnable() => words.Text = LoginToFBButton.IsSignedIn ? "Signed in" : SignIn;
}
