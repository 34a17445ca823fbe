using System.Numerics;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>The garden behind the home screen: as wide as the window, with its sky above and its lawn below going on.</summary>
public sealed class Garden : Component
{
    private static readonly Color Sky = Color.FromHex("#74C8EC");
    private static readonly Color Lawn = Color.FromHex("#6FBD68");

    private readonly Image picture = new("home/garden");

    public static SceneObject Create()
    {
        Garden garden = new();
        return Ui.Node(
            "Garden",
            UiBox.Fill(),
            garden,
            Ui.Node(
                "Sky",
                new UiBox { AnchorMin = new Vector2(0, 0.5f), AnchorMax = Vector2.One },
                new Image("ui/white") { Color = Sky }
            ),
            Ui.Node(
                "Lawn",
                new UiBox { AnchorMin = Vector2.Zero, AnchorMax = new Vector2(1, 0.5f) },
                new Image("ui/white") { Color = Lawn }
            ),
            Ui.Node("Picture", UiBox.Middle(1080, 1350), garden.picture)
        );
    }

    protected override void OnEnable() => Fit();

    protected override void Update() => Fit();

    private void Fit()
    {
        if (picture.Sprite is { Size: { X: > 0 } drawn })
        {
            float width = Object.Get<UiBox>()!.Size.X;
            picture.Object.Get<UiBox>()!.Resize(new Vector2(width, width * drawn.Y / drawn.X));
        }
    }
}
