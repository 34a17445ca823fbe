using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Hides characters behind an item. Its invisible solid shape draws a stencil where no character is in front. Inside
/// the stencil, the item's pictures erase the characters.
/// </summary>
public sealed class CharacterVisualObjectSceneItem : Component
{
    public List<ModelRenderer> meshes { get; } = [];

    public Vector3 lookAtPosition { get; private set; }

    public bool isLookAtPositionDefined => meshes.Count > 0;

    public int stencilIndex { get; init; }

    /// <summary>Copies an item's transform and collision object from the room's model.</summary>
    public void Init(DecoratingScene3DSetup.VisualObject setupObject, ModelMaterial material)
    {
        SceneObject source = setupObject.rootTransform;
        Object.WorldPosition = source.WorldPosition;
        Object.WorldRotation = source.WorldRotation;
        Object.LocalScale = source.LocalScale;
        meshes.Clear();
        InitWithTransform(source, Object, setupObject.collisionRoot?.Name, material);

        // The average middle of the meshes.
        lookAtPosition = meshes.Aggregate(Vector3.Zero, (sum, mesh) => sum + (mesh.Bounds.Center / meshes.Count));
    }

    /// <summary>Gives all meshes a common material with the item's stencil.</summary>
    public void InitForRuntime()
    {
        if (meshes.Count == 0)
        {
            return;
        }

        ModelMaterial material = meshes[0].Materials[0].Copy().Set(ModelMaterial.Stencil, stencilIndex);
        material.Order = RoomCharacterScene.OrderOfShape(stencilIndex);
        meshes.ForEach(mesh => Array.Fill(mesh.Materials, material));
    }

    public void SetActive(bool active) => Object.SetActive(active);

    private static SceneObject CopyTransform(SceneObject source, SceneObject parent) =>
        new(source.Name, parent)
        {
            LocalPosition = source.LocalPosition,
            LocalRotation = source.LocalRotation,
            LocalScale = source.LocalScale,
        };

    private void InitWithTransform(SceneObject source, SceneObject copy, string? collisionName, ModelMaterial material)
    {
        foreach (SceneObject child in source.Children)
        {
            if (child.Name == collisionName)
            {
                FillMeshes(child, CopyTransform(child, copy), material);
            }
            else if (DecoratingScene3DSetup.IsGroup(child))
            {
                InitWithTransform(child, CopyTransform(child, copy), collisionName, material);
            }
        }
    }

    private void FillMeshes(SceneObject source, SceneObject copy, ModelMaterial material)
    {
        if (source.Get<ModelRenderer>()?.Mesh is { } mesh)
        {
            ModelMaterial[] materials = [.. Enumerable.Repeat(material, mesh.Submeshes.Length)];
            meshes.Add(copy.Add(new ModelRenderer(mesh, materials)));
        }

        foreach (SceneObject child in source.Children)
        {
            FillMeshes(child, CopyTransform(child, copy), material);
        }
    }
}
