namespace Corvella.Engine;

/// <summary>A named movement of a model's nodes that starts over when it ends.</summary>
public sealed record ModelClip(string Name, float Duration, ClipTrack[] Tracks)
{
    /// <summary>Changes the poses, one for each node of the model. Values without a track stay as they are.</summary>
    public void Apply(float time, Span<Pose> poses)
    {
        time = Duration > 0 ? time % Duration : 0;
        foreach (ClipTrack track in Tracks)
        {
            track.Apply(time, ref poses[track.Node]);
        }
    }
}
