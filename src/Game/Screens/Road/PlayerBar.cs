using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Lives, coins and stars at the top of a screen.</summary>
public static class PlayerBar
{
    /// <param name="livesClicked">Offers more lives; null where they are only shown.</param>
    public static SceneObject Create(Action? livesClicked = null) =>
        InPlace(
            Ui.Node(
                "Player",
                UiBox.Top(1080, 160),
                LivesCountDisplay.Create(UiBox.TopLeft(236, 76, right: 74, down: 46), livesClicked),
                CurrencyPanel.Create()
            )
        );

    /// <summary>Where the counters stand on every screen, so that they don't jump from one to the next.</summary>
    public static SceneObject InPlace(SceneObject counters) =>
        Spot.At(counters, upright: new(Spot.Top, 0, -80), wide: new(Spot.TopLeft, 678, -106, 1.2f));
}
