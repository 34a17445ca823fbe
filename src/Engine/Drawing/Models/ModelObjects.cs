namespace Corvella.Engine;

/// <summary>Makes scene objects of a model.</summary>
public static class ModelObjects
{
    /// <summary>
    /// An object for each node, named after it, with a <see cref="ModelRenderer"/> where it has a mesh. The root of a
    /// model with clips has a <see cref="ClipPlayer"/>.
    /// </summary>
    /// <param name="materialOf">Asked once for each surface; all that the surface covers share the answer.</param>
    public static SceneObject Instantiate(this Model model, Func<ModelSurface, ModelMaterial> materialOf)
    {
        ModelMaterial[] materials = [.. model.Surfaces.Select(materialOf)];
        SceneObject[] objects = new SceneObject[model.Nodes.Count];
        for (int i = 0; i < objects.Length; i++)
        {
            ModelNode node = model.Nodes[i];
            objects[i] = new SceneObject(node.Name, node.Parent < 0 ? null : objects[node.Parent]);
            objects[i].Take(node.Rest);
            if (node.Mesh is { } mesh)
            {
                ModelMaterial[] slots = [.. mesh.Submeshes.ToArray().Select(part => materials[part.Surface])];
                objects[i].Add(new ModelRenderer(mesh, slots));
            }
        }

        if (model.Clips.Count > 0)
        {
            objects[0].Add(new ClipPlayer(model, objects));
        }

        return objects[0];
    }

    internal static void Take(this SceneObject sceneObject, in Pose pose) =>
        (sceneObject.LocalPosition, sceneObject.LocalRotation, sceneObject.LocalScale) = pose;
}
