using Corvella.Backend;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>The settings' way to the player's account; not there where there is none to be had.</summary>
public static class SignInRow
{
    public static SceneObject Create()
    {
        LoginToFBButton button = new();
        SceneObject row = InGameSettingsScreen.Row(
            "ui/cloud",
            new Label { Text = "Sign in" },
            button.ButtonCallback_OnButtonPress
        );
        row.Add(button);
        row.SetActive(LoginToFBButton.IsOfUse);
        return row;
    }
}
