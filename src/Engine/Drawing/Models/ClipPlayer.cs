namespace Corvella.Engine;

/// <summary>
/// Plays a model's clips by moving its objects. The owner calls <see cref="Advance"/>, and may then turn single nodes
/// further. Clips also move the root, so the model's position must be set with a parent object.
/// </summary>
public sealed class ClipPlayer(Model model, SceneObject[] nodes) : Component
{
    private readonly Pose[] poses = [.. model.Nodes.Select(node => node.Rest)];

    /// <summary>The poses when the current clip began.</summary>
    private readonly Pose[] lastPoses = new Pose[nodes.Length];
    private float fadeDuration;

    public Model Model => model;

    public ModelClip? Current { get; private set; }

    /// <summary>Seconds since the current clip began.</summary>
    public float Time { get; private set; }

    public SceneObject? FindNode(string name) => Array.Find(nodes, node => node.Name == name);

    /// <summary>Starts a clip, mixed at first with the current poses. An unknown name changes nothing.</summary>
    public void Play(string name, float fadeDuration = 0)
    {
        if (model.FindClip(name) is { } clip)
        {
            poses.CopyTo(lastPoses, 0);
            Current = clip;
            Time = 0;
            this.fadeDuration = fadeDuration;
        }
    }

    /// <summary>Advances the clip, and moves every node.</summary>
    public void Advance(float seconds)
    {
        Time += seconds;

        // Nodes that the clip doesn't move return to their resting pose.
        for (int i = 0; i < poses.Length; i++)
        {
            poses[i] = model.Nodes[i].Rest;
        }

        Current?.Apply(Time, poses);
        for (int i = 0; i < poses.Length; i++)
        {
            if (Time < fadeDuration)
            {
                poses[i] = Pose.Lerp(lastPoses[i], poses[i], Time / fadeDuration);
            }

            nodes[i].SetPose(poses[i]);
        }
    }
}
