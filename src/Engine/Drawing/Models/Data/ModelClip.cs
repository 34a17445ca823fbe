namespace Corvella.Engine;

/// <summary>A named movement of a model's nodes. It starts again when it ends.</summary>
public sealed record ModelClip(string Name, float Duration, ClipTrack[] Tracks)
{
    /// <summary>Sets the poses of the model's nodes at a time. Values without a track don't change.</summary>
    public void Apply(float time, Span<Pose> poses)
    {
        float timeInRound = Duration > 0 ? time % Duration : 0;
        foreach (ClipTrack track in Tracks)
        {
            track.Apply(timeInRound, ref poses[track.Node]);
        }
    }
}
