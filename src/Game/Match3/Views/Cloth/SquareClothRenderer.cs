using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using VxCloth;

namespace VxMatch3;

/// <summary>Draws a piece's cloth with the picture of its colour.</summary>
public sealed class SquareClothRenderer : Component
{
    private readonly Mesh mesh = new();
    private SquareCloth? cloth;
    private ItemColor itemColor;
    private Vector3? localScale;
    private MeshRenderer? meshRenderer;

    /// <summary>Boxes around the pieces, which some colour sets have.</summary>
    public IReadOnlyList<SpriteRenderer> boxSprites { get; init; } = [];
    public IReadOnlyList<ClothTexture> clothTextures { get; init; } = [];
    public IReadOnlyList<ClothTexture> shadowTextures { get; init; } = [];
    public SpriteRenderer? shadowSprite { get; init; }

    /// <summary>Whether the triangles face the other way.</summary>
    public bool invertNormals { get; init; }

    public int sortingLayerID { get; init; }
    public int sortingLayerOrder { get; init; }

    private MeshRenderer Renderer => meshRenderer ??= Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();

    public Material GetMaterial() => Renderer.Material;

    public void SetCloth(SquareCloth cloth)
    {
        this.cloth = cloth;
        if (Renderer.Mesh is null)
        {
            Renderer.Mesh = mesh;
            ReinitSortingLayers();
        }

        WriteGrid(cloth);
    }

    /// <summary>Moves the mesh's vertices to the cloth's points.</summary>
    public void DoUpdateMesh()
    {
        if (cloth is null)
        {
            return;
        }

        Vector3 origin =
            cloth.isWorldPosition ? Object.WorldPosition
            : cloth.localPositionTransform is { } transform ? transform.LocalPosition
            : Vector3.Zero;
        List<PointMass> points = cloth.pointWorld.Points;
        for (int i = 0; i < points.Count; i++)
        {
            mesh.Vertices[i] = points[i].currentPosition - origin;
        }
    }

    public Sprite? GetClothTexture(ItemColor itemColor) => Find(clothTextures, itemColor);

    public Sprite? GetShadowClothTexture(ItemColor itemColor) => Find(shadowTextures, itemColor);

    public void SetShadowTexture(ItemColor itemColor)
    {
        if (GetShadowClothTexture(itemColor) is { } sprite)
        {
            shadowSprite?.Sprite = sprite;
        }
    }

    public void SetClothTexture(ItemColor itemColor)
    {
        this.itemColor = itemColor;
        SetShadowTexture(itemColor);
        if (GetClothTexture(itemColor) is { } sprite)
        {
            Renderer.Material.Sprite = sprite;
        }
    }

    /// <summary>Applies the colour set that is chosen in the settings.</summary>
    public void UpdateMaterialSettings()
    {
        localScale ??= Object.LocalScale;
        Match3Settings? settings = Match3Settings.instance;
        bool isTuned = Host.Current.IsForDeveloper || ConfigBase.instance.changeChipOnDevice;
        if (!isTuned || settings?.GetChipChange(itemColor) is not { } change)
        {
            return;
        }

        ColorAdjustment boxAdjustment = new(change.boxHue, change.boxSaturation, change.boxBrightness);
        for (int i = 0; i < boxSprites.Count; i++)
        {
            boxSprites[i].Adjustment = boxAdjustment;
            boxSprites[i].Object.SetActive(settings.GetColorSettings() is { hasBoxes: true });
        }

        Material material = GetMaterial();
        if (!change.change)
        {
            material.Adjustment = ColorAdjustment.Neutral;
            return;
        }

        material.Adjustment = new ColorAdjustment(change.hue, change.saturation, change.brightness);
        material.Sprite = change.textureReplace ?? material.Sprite;
        Object.LocalScale = localScale.Value * change.scale;
    }

    public void SetBrightness(float brightness) =>
        Renderer.Material.Adjustment = Renderer.Material.Adjustment with { Brightness = brightness };

    public void SetColor(Color color) => Renderer.Material.Color = color;

    public void SetAlpha(float alpha) => Renderer.Material.Color = Renderer.Material.Color.WithAlpha(alpha);

    public void SetSortingLayers(int sortingLayerId, int sortingLayerOrder)
    {
        Renderer.SortingLayer = sortingLayerId;
        Renderer.SortingOrder = sortingLayerOrder;
    }

    public void ReinitSortingLayers() => SetSortingLayers(sortingLayerID, sortingLayerOrder);

    /// <summary>
    /// Writes the parts of the mesh that never change; <see cref="DoUpdateMesh"/> moves the vertices.
    /// </summary>
    private void WriteGrid(SquareCloth cloth)
    {
        mesh.Clear();
        for (int row = 0; row <= cloth.rowCount; row++)
        {
            for (int column = 0; column <= cloth.columnCount; column++)
            {
                mesh.Vertices.Add(Vector3.Zero);
                mesh.Uv.Add(new Vector2((float)column / cloth.columnCount, (float)row / cloth.rowCount));
                if (row < cloth.rowCount && column < cloth.columnCount)
                {
                    AddCell(cloth, column, row);
                }
            }
        }
    }

    private void AddCell(SquareCloth cloth, int column, int row)
    {
        int lowerLeft = cloth.GetPointIndex(column, row);
        int lowerRight = cloth.GetPointIndex(column + 1, row);
        int upperLeft = cloth.GetPointIndex(column, row + 1);
        int upperRight = cloth.GetPointIndex(column + 1, row + 1);
        mesh.Triangles.AddRange(
            invertNormals
                ? (ReadOnlySpan<int>)[lowerLeft, lowerRight, upperLeft, lowerRight, upperRight, upperLeft]
                : [lowerLeft, upperLeft, lowerRight, lowerRight, upperLeft, upperRight]
        );
    }

    private static Sprite? Find(IReadOnlyList<ClothTexture> textures, ItemColor itemColor)
    {
        for (int i = 0; i < textures.Count; i++)
        {
            if (textures[i].itemColor == itemColor)
            {
                return textures[i].texture;
            }
        }

        return null;
    }

    /// <summary>The picture for one colour of pieces.</summary>
    public readonly record struct ClothTexture(ItemColor itemColor, Sprite texture);
}
