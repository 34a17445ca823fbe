using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Lives, coins and stars at the top of a screen.</summary>
public static class PlayerBar
{
    /// <param name="livesClicked">Offers more lives; null if the lives are only shown.</param>
    public static SceneObject Create(Action? livesClicked = null) =>
        InPlace(
            Ui.Node(
                "Player",
                UiBox.Top(1080, 160),
                LivesCountDisplay.Create(UiBox.TopLeft(236, 76, right: 74, down: 46), livesClicked),
                CurrencyPanel.Create()
            )
        );

    /// <summary>Puts counters at the position that they have on all screens.</summary>
    public static SceneObject InPlace(SceneObject counters) =>
        Spot.At(
            counters,
            upright: new(Spot.Top, Right: 0, Up: -80),
            wide: new(Spot.TopLeft, Right: 678, Up: -106, Scale: 1.2f)
        );
}
