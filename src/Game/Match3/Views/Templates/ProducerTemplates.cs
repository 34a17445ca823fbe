using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The views of pots, hats and monsters.</summary>
internal static class ProducerTemplates
{
    private static readonly Vector3[] FlowerPlaces = [new(-0.24f, 0.2f, 0), new(0.24f, 0.2f, 0), new(0, 0.34f, 0)];

    public static SceneObject Pot()
    {
        SceneObject pot = BoardPictures.WithShadow("flower-pot-1", BoardOrder.Pieces, 1);
        SceneObject[] flowers = [.. FlowerPlaces.Select(PotFlower)];
        return ViewTemplate.Create(
            "Flower pot",
            [pot, .. flowers],
            new GrowingElementBehaviour
            {
                growingElements = [.. flowers.Select(flower => flower.Get<GrowingElementPot>()!)],
            }
        );
    }

    public static SceneObject BunnyHat() =>
        Hat("Bunny hat", "magic-hat", new SceneObject("Figure"), new MagicHatBehaviour());

    public static SceneObject PowerupHat()
    {
        SceneObject bomb = BoardPictures.Picture("magic-hat-bomb", BoardOrder.Pieces, 1);
        SceneObject rocket = BoardPictures.Picture("magic-hat-rocket", BoardOrder.Pieces, 1);
        SceneObject missile = BoardPictures.Picture("magic-hat-missile", BoardOrder.Pieces, 1);
        TextRenderer count = BoardTexts.Number(34);
        SceneObject label = new("Count") { LocalPosition = new Vector3(0.3f, -0.3f, 0), Components = [count] };
        MagicHatBehaviour hat = new()
        {
            text = count,
            chipLooks =
            [
                new(ChipType.MagicHatBomb, [bomb]),
                new(ChipType.MagicHatRocket, [rocket]),
                new(ChipType.MagicHatSeekingMissle, [missile]),
            ],
        };
        return ViewTemplate.Create("Powerup hat", [bomb, rocket, missile, label], hat);
    }

    /// <summary>Drawn for one cell; the view stretches it over all of its cells.</summary>
    public static SceneObject Monster()
    {
        SpriteRenderer shown = BoardPictures.Renderer("board/monster", BoardOrder.Monsters, 0.96f);
        SpriteRenderer openMouthed = BoardPictures.Renderer("board/monster", BoardOrder.Monsters + 1, 0.96f);
        SceneObject eating = new("Eating") { ActiveSelf = false, Components = [openMouthed] };
        SceneObject body = new("Body") { Components = [shown], Children = [eating] };
        SceneObject scaler = new("Size") { Children = [body] };
        TextRenderer count = BoardTexts.Number(60);
        Animator animator = new()
        {
            States =
            [
                new("idle", 2.4f, t => Breathe(body, t)) { Loops = true },
                new("eat", 0.35f, Chew) { Next = "idle" },
            ],
        };
        SceneObject label = new("Count") { LocalPosition = new Vector3(0, -0.3f, 0), Components = [count] };
        return ViewTemplate.Create(
            "Monster",
            [scaler, label],
            animator,
            new MonsterElementBehaviour
            {
                scalerTransform = scaler,
                monsterSprite = shown,
                label = count,
                monsterAnimator = animator,
            }
        );

        void Chew(float t)
        {
            float bite = MathF.Sin(t * MathF.PI * 2) * (1 - t) * 0.18f;
            body.LocalScale = new Vector3(1 + bite, 1 - bite, 1);
            openMouthed.Sprite = BoardPictures.Get($"{shown.Sprite!.Name}-open");
            eating.SetActive(t < 0.6f);
        }
    }

    private static SceneObject Hat(string name, string picture, SceneObject figure, MagicHatBehaviour hat) =>
        ViewTemplate.Create(name, [BoardPictures.WithShadow(picture, BoardOrder.Pieces, 1), figure], hat);

    private static SceneObject PotFlower(Vector3 place)
    {
        SceneObject flower = BoardPictures.Picture("flower", BoardOrder.Pieces + 1, 0.42f);
        SceneObject growing = new("Growing") { Children = [flower] };
        return new SceneObject("Flower")
        {
            LocalPosition = place,
            ActiveSelf = false,
            Children = [growing],
            Components = [new GrowingElementPot { scaleTransform = growing, flowerTransform = flower }],
        };
    }

    private static void Breathe(SceneObject body, float t)
    {
        float breath = MathF.Sin(t * MathF.Tau) * 0.02f;
        body.LocalScale = new Vector3(1 - breath, 1 + breath, 1);
    }
}
