namespace Corvella.Engine;

/// <summary>
/// A solid thing as its maker left it: a tree of rigid pieces, the surfaces that cover them and the clips that move
/// them. The build makes it from a glTF file. Metres, y up, right-handed.
/// </summary>
public sealed partial class Model(ModelNode[] nodes, ModelSurface[] surfaces, ModelClip[] clips)
{
    /// <summary>The root first, and every parent before its children.</summary>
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
