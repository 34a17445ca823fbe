using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Creates the views of things that cross the board: rockets, missiles, bolts, hammers, coins and points.
/// </summary>
internal static class FlyingTemplates
{
    private const float HammerSize = 2.3f;
    private const float SwingTime = 0.75f;

    private static readonly Color Fire = Color.FromHex("#FFC21F");

    /// <summary>Creates one half of a rocket with its trail of light and smoke.</summary>
    public static SceneObject RocketHalf()
    {
        SceneObject body = BoardPictures.Picture("rocket-half", BoardOrder.Effects + 1, 1.2f);
        body.LocalAngle = 180;
        SceneObject rotator = new("Rotator") { Children = [body] };
        return new SceneObject("Rocket half")
        {
            ActiveSelf = false,
            Children = [rotator, .. BoardEffects.Trail("rocket")],
            Components = [new RocketPieceBehaviour { rotatorTransform = rotator, rocketTransform = body }],
        };
    }

    public static SceneObject Missile()
    {
        // The picture points to the upper right, but the view expects it to point up.
        SceneObject body = BoardPictures.Picture("seeking-missile", BoardOrder.Effects + 1, 1.1f);
        body.LocalAngle = 45;
        SceneObject rotator = new("Rotator") { Children = [body] };
        SpriteRenderer load = BoardPictures.Renderer("board/bomb", BoardOrder.Effects + 1, 0.82f);
        SceneObject sling = new("Sling")
        {
            ActiveSelf = false,
            Children =
            [
                new SceneObject("Ropes")
                {
                    Components = [BoardPictures.Renderer("effects/load-sling", BoardOrder.Effects + 1, 1.36f)],
                }.At(0, -0.66f),
                new SceneObject("Load") { Components = [load] }.At(0, -0.8f),
            ],
        };
        TrailRenderer trail = new()
        {
            Sprite = BoardPictures.Get("effects/trail"),
            Color = Fire,
            Width = 0.4f,
            Life = 0.25f,
            IsAdditive = true,
        };
        return new SceneObject("Missile")
        {
            ActiveSelf = false,
            Children = [sling, rotator, .. BoardEffects.Trail("missile")],
            Components =
            [
                trail,
                new SeekingMissileBehaviour
                {
                    rotatorTransform = rotator,
                    rocketTransform = body,
                    sling = sling,
                    load = load,
                    trailRenderer = trail,
                    sortingLayer = new SpriteSortingSettings { sortingOrder = BoardOrder.Effects },
                },
            ],
        };
    }

    public static SceneObject Bolt(string color, float width)
    {
        LightningBolt bolt = new()
        {
            Sprite = BoardPictures.Get("effects/bolt"),
            Color = Color.FromHex(color),
            Width = width,
            SortingOrder = BoardOrder.Bolts,
        };
        return new SceneObject("Bolt")
        {
            ActiveSelf = false,
            Children = [new SceneObject("Line") { Components = [bolt] }],
            Components =
            [
                new LightingBolt { bolt = bolt },
                new Afterglow(share => bolt.Color = bolt.Color.WithAlpha(share)),
            ],
        };
    }

    /// <summary>
    /// Creates the ring of light around a disco ball. It has the colour that the ball removes, or all colours when the
    /// ball copies a powerup.
    /// </summary>
    public static SceneObject Saucer()
    {
        const float RingSize = 1.9f;
        SpriteRenderer halo = BoardPictures.Renderer("effects/cross-glow", BoardOrder.Light, 1.3f);
        halo.IsAdditive = true;
        FlyingSaucerBehaviour behaviour = new();
        List<SpriteRenderer> lights = [halo];
        Afterglow glow = new(share =>
        {
            // While the light fades, it has to be below the ball, which isn't lifted any more.
            halo.SortingOrder = share < 1 ? BoardOrder.Shadows : BoardOrder.Light;
            lights.ForEach(light => light.Color = light.Color.WithAlpha(share));
        });
        SceneObject saucer = new("Saucer") { ActiveSelf = false, Components = [halo, behaviour, glow] };
        for (ItemColor color = ItemColor.Red; color <= ItemColor.Gray; color++)
        {
            behaviour.visualStyles.Add(new(ChipType.Chip, color, [Ring("ring", BoardEffects.ColorsOf(color).Base)]));
        }

        List<SceneObject> rainbow = [Ring("ring-rainbow", Color.White)];
        foreach (
            ChipType powerup in (ReadOnlySpan<ChipType>)
                [ChipType.Bomb, ChipType.HorizontalRocket, ChipType.VerticalRocket, ChipType.SeekingMissle]
        )
        {
            behaviour.visualStyles.Add(new(powerup, ItemColor.Uncolored, rainbow));
        }

        return saucer;

        SceneObject Ring(string picture, Color color)
        {
            SpriteRenderer renderer = BoardPictures.Renderer($"effects/{picture}", BoardOrder.Light, RingSize);
            renderer.Color = color;
            lights.Add(renderer);
            SceneObject ring = new(picture) { ActiveSelf = false, Components = [renderer] };
            ring.SetParent(saucer);
            return ring;
        }
    }

    public static SceneObject Hammer()
    {
        SceneObject hammer = BoardPictures.WithShadow("hammer", 0, HammerSize);
        SceneObject powerHammer = BoardPictures.WithShadow("power-hammer", 0, HammerSize);

        // The hammer turns about the end of its handle, which is at the lower right of the picture.
        SceneObject held = new("Held")
        {
            LocalPosition = new Vector3(-0.34f, 0.34f, 0) * HammerSize,
            Children = [hammer, powerHammer],
        };
        SceneObject arm = new("Arm") { Children = [held] };
        Animator swing = new() { States = [new("swing", SwingTime, t => Swing(arm, t * SwingTime))] };
        SceneObject view = new("Hammer")
        {
            ActiveSelf = false,
            Children = [arm],
            Components =
            [
                swing,
                new HammerAnimationBehaviour
                {
                    animationPlayer = swing,
                    animationName = "swing",
                    frameOfHit = 12,
                    hammerIcon = hammer,
                    powerHammerIcon = powerHammer,
                },
            ],
        };
        Lift(view, BoardOrder.LiftedLayer);
        return view;
    }

    public static SceneObject Coin() =>
        ViewTemplate.Create("Coin", [BoardPictures.Picture("coin", BoardOrder.Effects, 0.6f)]);

    public static SceneObject Points() =>
        ViewTemplate.Create(
            "Points",
            // Above the cell, so that the number doesn't hide what happens there.
            [
                new SceneObject("Number")
                {
                    LocalPosition = new Vector3(0, 0.6f, 0),
                    Components = [BoardTexts.Number(52, BoardOrder.Points)],
                },
            ],
            new PointsDisplayBehaviour()
        );

    /// <summary>Creates a feather in the colour of its piece.</summary>
    public static SceneObject Feather()
    {
        SpriteRenderer feather = BoardPictures.Renderer("effects/feather", BoardOrder.Effects, 0.7f);
        List<ChipFeatherBehaviour.ColorSetup> colors = [];
        for (ItemColor color = ItemColor.Red; color <= ItemColor.Gray; color++)
        {
            colors.Add(new(color, feather, BoardEffects.ColorsOf(color).Light));
        }

        return ViewTemplate.Create(
            "Feather",
            [new SceneObject("Picture") { Components = [feather] }],
            new ChipFeatherBehaviour { colors = colors }
        );
    }

    /// <summary>
    /// Raises the hammer, drops it onto the cell after 0.4 seconds, and lets it bounce and disappear.
    /// </summary>
    private static void Swing(SceneObject arm, float time)
    {
        const float Raised = 0.25f;
        const float Hit = 0.4f;
        const float High = -40;
        const float Low = 42;
        float angle = time switch
        {
            < Raised => Curve.EaseOut.Evaluate(time / Raised) * High,
            < Hit => float.Lerp(High, Low, Curve.EaseIn.Evaluate((time - Raised) / (Hit - Raised))),
            _ => Low - (MathF.Exp((Hit - time) * 12) * MathF.Abs(MathF.Sin((time - Hit) * 20)) * 25),
        };
        float shown = Math.Clamp(Math.Min(time / 0.12f, (SwingTime - time) / 0.12f), 0, 1);
        arm.LocalAngle = angle;
        arm.LocalPosition = new Vector3(0.66f, 0.25f, 0) * HammerSize;
        arm.LocalScale = new Vector3(shown, shown, 1);
    }

    private static void Lift(SceneObject view, int layer)
    {
        foreach (Renderer renderer in view.GetAllInChildren<Renderer>(includeInactive: true))
        {
            renderer.SortingLayer = layer;
        }
    }
}
