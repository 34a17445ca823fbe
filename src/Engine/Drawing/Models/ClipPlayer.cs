namespace Corvella.Engine;

/// <summary>
/// Plays a model's clips by moving its objects. The owner calls <see cref="Advance"/>, and may then turn single nodes
/// further. Clips move the root too, so a model that has to stand somewhere needs a parent there.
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

    /// <summary>Returns the object of the first node with this name, or null.</summary>
    public SceneObject? FindNode(string name) => Array.Find(nodes, node => node.Name == name);

    /// <summary>
    /// Starts a clip. For the given seconds, it is mixed with the present pose. An unknown name changes nothing.
    /// </summary>
    public void Play(string name, float fadeDuration = 0)
    {
        if (model.FindClip(name) is { } clip)
        {
            shown.CopyTo(fadedFrom, 0);
            Current = clip;
            Time = 0;
            fade = fadeDuration;
        }
    }

    /// <summary>Advances the clip and moves every node to its new place.</summary>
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

            nodes[i].SetPose(shown[i]);
        }
    }
}
