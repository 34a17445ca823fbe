using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Creates the views of elements with layers: obstacles, covers and pickups.</summary>
internal static class CoverTemplates
{
    public static SceneObject Box()
    {
        SceneObject[] layers = Layers("box", count: 3, BoardOrder.Boxes, width: 1);
        SceneObject[] emptyLayers = Layers("box", count: 3, BoardOrder.Boxes, width: 1);

        // With one layer left, a box has holes. A floor hides the piece below.
        layers[0].Add(BoardPictures.Renderer("board/box-floor", BoardOrder.Boxes - 1, width: 1));

        // The sand of a buried bunny is visible around a smaller box.
        SceneObject[] smallLayers = Layers("box", count: 3, BoardOrder.Boxes, width: 0.88f);
        return Layered(
            "Box",
            Set(ChipType.Box, layers),
            Set(ChipType.BoxEmpty, emptyLayers),
            Set(ChipType.BoxWithBurriedElement, smallLayers)
        );
    }

    public static SceneObject Basket()
    {
        // A basket with a bunny looks like any other.
        SceneObject[] layers = Layers("basket", count: 3, BoardOrder.Baskets, width: 1);
        SceneObject[] bunnyLayers = Layers("basket", count: 3, BoardOrder.Baskets, width: 1);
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

    public static SceneObject Chain() =>
        Layered("Chain", Set(ChipType.Chain, LayersWithoutShadow("chain", BoardOrder.Nets)));

    public static SceneObject Rock() =>
        Layered("Rock", Set(ChipType.RockBlocker, Layers("rock", count: 2, BoardOrder.Pieces, width: 1)));

    /// <summary>Creates a pickup. In its second and third layer, it is wrapped in paper.</summary>
    public static SceneObject Pickup(ChipType type, string picture)
    {
        SceneObject[] layers =
        [
            .. Enumerable.Range(0, 3).Select(_ => BoardPictures.WithShadow(picture, BoardOrder.Pieces)),
        ];
        layers[1].Add(BoardPictures.Renderer("board/wrap-1", BoardOrder.Pieces + 1, width: BoardPictures.PieceSize));
        layers[2].Add(BoardPictures.Renderer("board/wrap-2", BoardOrder.Pieces + 1, width: BoardPictures.PieceSize));
        return ViewTemplate.CreateForGoal(
            picture,
            layers,
            shadow: null,
            new MultiLayerItemBehaviour { layerSetList = [Set(type, layers)] }
        );
    }

    /// <summary>
    /// Creates a pickup that gives extra moves: one with a single layer, two with two layers, and so on.
    /// </summary>
    public static SceneObject MoreMoves()
    {
        SceneObject[] layers = [.. Enumerable.Range(1, 5).Select(MoreMovesLayer)];
        return Layered("More moves", Set(ChipType.MoreMovesChip, layers));
    }

    /// <summary>
    /// Creates the grass of one cell. Its pattern makes every other cell a little darker, like the tiles below.
    /// </summary>
    public static SceneObject Slate()
    {
        SceneObject[] layers = LayersWithoutShadow("slate", BoardOrder.Slates);
        SceneObject pattern = BoardPictures.Picture("tile-pattern", BoardOrder.SlatePattern, width: 0.96f);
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
        ViewTemplate.Create("Net", [BoardPictures.Picture("net-1", BoardOrder.Nets, width: 1)], new NetBehaviour());

    /// <summary>Creates ice through which the frozen piece is visible.</summary>
    public static SceneObject Ice()
    {
        SceneObject[] layers =
        [
            BoardPictures.Picture("ice-1", BoardOrder.Ice, width: 1),
            BoardPictures.Picture("ice-2", BoardOrder.Ice, width: 1),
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
        ViewTemplate.Create("Bubble", [BoardPictures.Picture("bubble", BoardOrder.Bubbles, width: 1.1f)]);

    private static SceneObject MoreMovesLayer(int moves)
    {
        SceneObject layer = BoardPictures.WithShadow("more-moves", BoardOrder.Pieces);
        if (moves > 1)
        {
            // The number covers the plus in the picture.
            TextRenderer number = BoardTexts.Number(size: 38);
            number.Text = $"+{moves}";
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

    private static MultiLayerItemBehaviour.LayerSet Set(ChipType type, SceneObject[] layers) =>
        new(type, container: null, layers);

    private static SceneObject[] Layers(string picture, int count, int order, float width) =>
        [.. Enumerable.Range(1, count).Select(level => BoardPictures.WithShadow($"{picture}-{level}", order, width))];

    private static SceneObject[] LayersWithoutShadow(string picture, int order) =>
        [.. Enumerable.Range(1, 3).Select(level => BoardPictures.Picture($"{picture}-{level}", order))];
}
