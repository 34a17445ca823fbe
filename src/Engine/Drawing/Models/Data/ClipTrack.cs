using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// How one value of a node changes during a clip: evenly between keys at rising times, in seconds. <c>Node</c> is the
/// node's index in the model.
/// </summary>
public sealed record ClipTrack(int Node, PoseValue Value, float[] Times, Vector4[] Keys)
{
    public void Apply(float time, ref Pose pose)
    {
        // If there is no key at this time, BinarySearch returns the complement of the next key's index.
        int found = Array.BinarySearch(Times, time);
        int nextKey = found < 0 ? ~found : found + 1;
        int before = Math.Max(nextKey - 1, 0);
        int after = Math.Min(before + 1, Times.Length - 1);
        float duration = Times[after] - Times[before];
        float t = duration > 0 ? Math.Max(time - Times[before], 0) / duration : 0;
        switch (Value)
        {
            case PoseValue.Position:
                pose.Position = Vector4.Lerp(Keys[before], Keys[after], t).AsVector3();
                break;
            case PoseValue.Rotation:
                pose.Rotation = Quaternion.Lerp(Keys[before].AsQuaternion(), Keys[after].AsQuaternion(), t);
                break;
            case PoseValue.Scale:
                pose.Scale = Vector4.Lerp(Keys[before], Keys[after], t).AsVector3();
                break;
        }
    }
}
