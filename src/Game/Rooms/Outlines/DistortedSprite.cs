using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Rooms;

/// <summary>A frame round four corners in a scene, such as the dashed outline of an item that can be bought.</summary>
public sealed class DistortedSprite : Component
{
    public DistortedImageRenderer distortedImageRenderer { get; init; } = new();

    public SpriteSortingSettings sortingSettings { get; } = new();

    public Vector3 bl
    {
        set => distortedImageRenderer.bl = value;
    }

    public Vector3 br
    {
        set => distortedImageRenderer.br = value;
    }

    public Vector3 tr
    {
        set => distortedImageRenderer.tr = value;
    }

    public Vector3 tl
    {
        set => distortedImageRenderer.tl = value;
    }

    /// <summary>Nothing that was set is seen before this is called.</summary>
    public void CreateGeometry()
    {
        MeshRenderer renderer = Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();
        distortedImageRenderer.PopulateMesh(renderer.Mesh ??= new Mesh { Name = $"{Object.Name}_BRMesh" });
        renderer.Material.Sprite = distortedImageRenderer.sprite;
        sortingSettings.Set(renderer);
    }
}
