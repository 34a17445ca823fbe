namespace Corvella.Engine;

/// <summary>
/// Moves the objects of a model by its clips. Its owner advances it and may then turn single nodes further; a model
/// that is to stand somewhere gets a parent for that, since clips move the root too.
/// </summary>
public sealed class ClipPlayer(Model model, SceneObject[] nodes) : Component
{
    private readonly Pose[] shown = [.. model.Nodes.Select(node => node.Rest)];
    private readonly Pose[] fadedFrom = new Pose[nodes.Length];
    private float fade;

    public Model Model => model;

    public ModelClip? Current { get; private set; }

    /// <summary>Seconds since the current clip began.</summary>
    public float Time { get; private set; }

    /// <summary>The first object made of a node of that name.</summary>
    public SceneObject? FindNode(string name) => Array.Find(nodes, node => node.Name == name);

    /// <summary>Starts a clip, easing out of the present pose for so many seconds; a name that isn't there changes nothing.</summary>
    public void Play(string name, float fadeDuration = 0)
    {
        if (model.FindClip(name) is { } clip)
        {
            shown.CopyTo(fadedFrom, 0);
            (Current, Time, fade) = (clip, 0, fadeDuration);
        }
    }

    /// <summary>Lets time pass and puts every node where the clip has it.</summary>
    public void Advance(float seconds)
    {
        Time += seconds;
        for (int i = 0; i < shown.Length; i++)
        {
            shown[i] = model.Nodes[i].Rest;
        }

        Current?.Apply(Time, shown);
        for (int i = 0; i < shown.Length; i++)
        {
            if (Time < fade)
            {
                shown[i] = Pose.Lerp(fadedFrom[i], shown[i], Time / fade);
            }

            nodes[i].Take(shown[i]);
        }
    }
}
