using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Creates the views of things with layers: obstacles, covers and pickups.</summary>
internal static class CoverTemplates
{
    public static SceneObject Box()
    {
        SceneObject[] layers = Layers("box", 3, BoardOrder.Boxes, 1);
        layers[0].Add(BoardPictures.Renderer("board/box-floor", BoardOrder.Boxes - 1, 1));

        // The floor hides the piece in a box, so an empty box has none. A box over a buried rabbit is smaller, and
        // shows the sand around it.
        return Layered(
            "Box",
            Set(ChipType.Box, layers),
            Set(ChipType.BoxEmpty, Layers("box", 3, BoardOrder.Boxes, 1)),
            Set(ChipType.BoxWithBurriedElement, Layers("box", 3, BoardOrder.Boxes, 0.88f))
        );
    }

    public static SceneObject Basket()
    {
        SceneObject[] layers = Layers("basket", 3, BoardOrder.Baskets, 1);
        SceneObject[] bunnyLayers = Layers("basket", 3, BoardOrder.Baskets, 1);
        SceneObject straw = BoardPictures.Picture("basket-straw", BoardOrder.Baskets - 1);
        return ViewTemplate.Create(
            "Basket",
            [straw, .. layers, .. bunnyLayers],
            new MultiLayerItemBehaviour
            {
                layerSetList = [Set(ChipType.BasketBlocker, layers), Set(ChipType.BasetBlockerWithBunny, bunnyLayers)],
                emptyChipTransform = straw,
            }
        );
    }

    public static SceneObject Chain() => Layered("Chain", Set(ChipType.Chain, FlatLayers("chain", BoardOrder.Nets)));

    public static SceneObject Rock() =>
        Layered("Rock", Set(ChipType.RockBlocker, Layers("rock", 2, BoardOrder.Pieces, 1)));

    /// <summary>Creates a pickup. Its second and third layer add wrapping paper.</summary>
    public static SceneObject Pickup(ChipType type, string picture)
    {
        SceneObject[] layers =
        [
            .. Enumerable.Range(0, 3).Select(_ => BoardPictures.WithShadow(picture, BoardOrder.Pieces)),
        ];
        layers[1].Add(BoardPictures.Renderer("board/wrap-1", BoardOrder.Pieces + 1, BoardPictures.PieceSize));
        layers[2].Add(BoardPictures.Renderer("board/wrap-2", BoardOrder.Pieces + 1, BoardPictures.PieceSize));
        return ViewTemplate.Wanted(
            picture,
            layers,
            null,
            new MultiLayerItemBehaviour { layerSetList = [Set(type, layers)] }
        );
    }

    /// <summary>
    /// Creates a pickup that brings extra moves. Its first layer brings one move, and each further layer another.
    /// </summary>
    public static SceneObject MoreMoves()
    {
        SceneObject[] layers = [.. Enumerable.Range(1, 5).Select(MoreMoves)];
        return Layered("More moves", Set(ChipType.MoreMovesChip, layers));
    }

    /// <summary>Creates a slate. Its pattern makes every other slate a little darker, like the tiles below.</summary>
    public static SceneObject Slate()
    {
        SceneObject[] layers = FlatLayers("slate", BoardOrder.Slates);
        SceneObject pattern = BoardPictures.Picture("tile-pattern", BoardOrder.SlatePattern, 0.96f);
        pattern.Get<SpriteRenderer>()!.Color = Color.White.WithAlpha(0.3f);
        return ViewTemplate.Create(
            "Slate",
            [.. layers, pattern],
            new MultiLayerItemBehaviour
            {
                layerSetList = [Set(ChipType.PickupGrass, layers)],
                slotPatterTransform = pattern,
            }
        );
    }

    public static SceneObject Net() =>
        ViewTemplate.Create("Net", [BoardPictures.Picture("net-1", BoardOrder.Nets, 1)], new NetBehaviour());

    /// <summary>Creates the ice around a piece, which stays visible.</summary>
    public static SceneObject Ice()
    {
        SceneObject[] layers =
        [
            BoardPictures.Picture("ice-1", BoardOrder.Ice, 1),
            BoardPictures.Picture("ice-2", BoardOrder.Ice, 1),
        ];
        IceBehaviour ice = new()
        {
            graphics =
            [
                new()
                {
                    levels = layers,
                    isForAnyChip = true,
                    isChipActive = true,
                },
            ],
        };
        return ViewTemplate.Create("Ice", layers, ice);
    }

    /// <summary>Creates a bubble. It is larger than its cell, so that it surrounds wide pieces.</summary>
    public static SceneObject Bubble() =>
        ViewTemplate.Create("Bubble", [BoardPictures.Picture("bubble", BoardOrder.Bubbles, 1.1f)]);

    private static SceneObject MoreMoves(int count)
    {
        SceneObject layer = BoardPictures.WithShadow("more-moves", BoardOrder.Pieces);
        if (count > 1)
        {
            // The number covers the plus in the picture.
            TextRenderer number = BoardTexts.Number(38);
            number.Text = $"+{count}";
            _ = new SceneObject("Count", layer) { LocalPosition = new Vector3(0.2f, -0.2f, 0), Components = [number] };
        }

        return layer;
    }

    private static SceneObject Layered(string name, params MultiLayerItemBehaviour.LayerSet[] sets) =>
        ViewTemplate.Create(
            name,
            [.. sets.SelectMany(set => set.layers)],
            new MultiLayerItemBehaviour { layerSetList = sets }
        );

    private static MultiLayerItemBehaviour.LayerSet Set(ChipType type, SceneObject[] layers) => new(type, null, layers);

    private static SceneObject[] Layers(string picture, int count, int order, float width) =>
        [.. Enumerable.Range(1, count).Select(level => BoardPictures.WithShadow($"{picture}-{level}", order, width))];

    private static SceneObject[] FlatLayers(string picture, int order) =>
        [.. Enumerable.Range(1, 3).Select(level => BoardPictures.Picture($"{picture}-{level}", order))];
}
