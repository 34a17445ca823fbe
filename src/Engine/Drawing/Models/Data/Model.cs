namespace Corvella.Engine;

/// <summary>
/// A 3-D model: a tree of rigid pieces, the surfaces that cover them and the clips that move them. The asset build
/// creates it from a glTF file. Lengths are in metres, y is up, and the space is right-handed.
/// </summary>
public sealed partial class Model(ModelNode[] nodes, ModelSurface[] surfaces, ModelClip[] clips)
{
    /// <summary>All nodes. The root is the first node, and every parent comes before its children.</summary>
    public IReadOnlyList<ModelNode> Nodes => nodes;

    public IReadOnlyList<ModelSurface> Surfaces => surfaces;

    public IReadOnlyList<ModelClip> Clips => clips;

    public ModelClip? FindClip(string name)
    {
        foreach (ModelClip clip in clips)
        {
            if (clip.Name == name)
            {
                return clip;
            }
        }

        return null;
    }
}
