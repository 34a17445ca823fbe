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

    private static SceneObject Create(AssetStore assets) =>
        new("Splash")
        {
            Components =
            [
                new SplashScreen(),
                new Camera { Background = Color.FromHex("#79CBEC") },
                new SpriteRenderer { Sprite = assets.Load<Sprite>(Background) },
            ],
            Children =
            [
                new SceneObject("Name")
                {
                    LocalPosition = new Vector3(0, 3, 0),
                    Components =
                    [
                        new TextRenderer
                        {
                            Text = "Corvella",
                            SortingOrder = 1,
                            Style = new TextStyle
                            {
                                Font = assets.Load<Font>("Fredoka-Bold"),
                                Size = 220,
                                OutlineWidth = 18,
                                OutlineColor = Berry,
                                ShadowColor = Berry.WithAlpha(0.4f),
                                ShadowOffset = new Vector2(0, -14),
                                ShadowBlur = 10,
                            },
                        },
                    ],
                },
            ],
        };
}
