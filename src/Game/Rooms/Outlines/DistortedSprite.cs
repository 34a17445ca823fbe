using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Rooms;

/// <summary>A frame around four corners in a scene, such as the dashed outline of an item that can be bought.</summary>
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

    /// <summary>Builds the mesh. Changes of the frame have no effect before this.</summary>
    public void CreateGeometry()
    {
        MeshRenderer renderer = Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();
        renderer.Mesh ??= new Mesh { Name = $"{Object.Name}_BRMesh" };
        distortedImageRenderer.PopulateMesh(renderer.Mesh);
        renderer.Material.Sprite = distortedImageRenderer.sprite;
        sortingSettings.Set(renderer);
    }
}
