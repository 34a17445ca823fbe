using System.Numerics;
using Corvella.Engine;

namespace Corvella.Bench;

/// <summary>A full board at its liveliest: 81 soft pieces that are rewritten every step, 300 sprites, 500 particles, texts.</summary>
public static class BusyBoard
{
    private static readonly string[] Pieces = ["red", "green", "blue", "yellow", "purple"];

    public static SceneObject Create(AssetStore assets)
    {
        SceneObject root = new("Board");
        root.Add(new Camera { Background = Color.FromHex("#79CBEC") });
        AddSprite(root, Find(assets, "board/game-background"), Vector3.Zero, new Vector2(10.8f, 19.2f), 0);
        for (int i = 0; i < 81; i++)
        {
            Vector3 place = new Vector3((i % 9) - 4, (i / 9) - 4, 0) * 1.13f;
            string color = Pieces[((i % 9 * 7) + (i / 9 * 3)) % 5];
            AddSprite(root, Find(assets, i % 2 == 0 ? "board/tile-a" : "board/tile-b"), place, new Vector2(1.13f), 1);
            AddSprite(root, Find(assets, $"board/piece-{color}-shadow"), place, new Vector2(1), 2);
            root.Add(new SoftPiece(Find(assets, $"board/piece-{color}"), place, i));
        }

        for (int i = 0; i < 137; i++)
        {
            Vector3 place = new((i * 0.37f % 10) - 5, (i * 0.73f % 18) - 9, 0);
            AddSprite(root, Find(assets, "board/coin"), place, new Vector2(0.4f), 4);
        }

        for (int i = 0; i < 10; i++)
        {
            AddEffect(root, assets, i);
        }

        return root;
    }

    public static Sprite Find(AssetStore assets, string name) =>
        assets.Load<Sprite>(name) ?? throw new InvalidOperationException($"The picture '{name}' is missing.");

    private static void AddSprite(SceneObject root, Sprite sprite, Vector3 place, Vector2 size, int order) =>
        _ = new SceneObject(sprite.Name, root)
        {
            LocalPosition = place,
            Components =
            [
                new SpriteRenderer
                {
                    Sprite = sprite,
                    Size = size,
                    SortingOrder = order,
                },
            ],
        };

    private static void AddEffect(SceneObject root, AssetStore assets, int index)
    {
        ParticleEmitter emitter = new()
        {
            Sprites = [Find(assets, index % 2 == 0 ? "effects/stuffing" : "effects/spark")],
            IsAdditive = index % 2 == 1,
            Rate = 100,
            Life = 0.5f,
            Speed = new Between(1, 4),
            Drag = 3,
            Gravity = 3,
            StartSize = new Between(0.2f, 0.5f),
            EndSize = 0.1f,
            Turn = new Between(0, 360),
            Spin = new Between(-300, 300),
        };
        _ = new SceneObject("Effect", root)
        {
            LocalPosition = new Vector3((index % 5 * 2) - 4, (index / 5 * 4) - 2, 0),
            Components = [new ParticleSystem { Emitter = emitter, SortingOrder = 5 }],
        };
    }
}
