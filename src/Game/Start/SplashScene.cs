using System.Numerics;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>The game's name over its garden, up while the main scene loads.</summary>
public static class SplashScene
{
    private const string Background = "board/game-background";

    private static readonly Color Berry = Color.FromHex("#4F1A8C");

    public static void ReadAhead(AssetStore assets)
    {
        assets.PrepareFonts();
        assets.Prepare(Background);
    }

    public static void Show(Host host)
    {
        host.Scenes.Define("Splash", scene => scene.Add(Create(host.Assets)));
        host.Scenes.Load("Splash");
    }

    private static SceneObject Create(AssetStore assets)
    {
        TextStyle style = new()
        {
            Font = assets.Load<Font>("Fredoka-Bold"),
            Size = 220,
            OutlineWidth = 18,
            OutlineColor = Berry,
            ShadowColor = Berry.WithAlpha(0.4f),
            ShadowOffset = new Vector2(0, -14),
            ShadowBlur = 10,
        };
        return new SceneObject("Splash")
        {
            Components = [new SplashScreen(), new Camera()],
            Children =
            [
                Ui.Node(
                    "Canvas",
                    UiBox.Middle(1080, 1920),
                    new Canvas(),
                    Ui.Node("Garden", UiBox.Fill(), new Image(Background) { Covers = true }),
                    Ui.Node("Name", UiBox.Middle(1080, 300, up: 300), new Label("Corvella", style))
                ),
            ],
        };
    }
}
