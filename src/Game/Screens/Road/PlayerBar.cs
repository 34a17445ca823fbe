using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>Lives, coins and stars at the top of a screen.</summary>
public static class PlayerBar
{
    /// <param name="livesClicked">Offers more lives; null where they are only shown.</param>
    public static SceneObject Create(Action? livesClicked = null) =>
        Ui.Node(
            "Player",
            UiBox.Top(1080, 160),
            LivesCountDisplay.Create(UiBox.TopLeft(236, 76, right: 74, down: 46), livesClicked),
            CurrencyPanel.Create()
        );
}
