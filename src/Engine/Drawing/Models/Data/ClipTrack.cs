using System.Numerics;

namespace Corvella.Engine;

/// <summary>How one value of a node changes during a clip: keys at rising times, joined by straight lines.</summary>
public sealed record ClipTrack(int Node, PoseValue Value, float[] Times, Vector4[] Keys)
{
    public void Apply(float time, ref Pose pose)
    {
        int found = Array.BinarySearch(Times, time);
        int before = Math.Max(found < 0 ? ~found - 1 : found, 0);
        int after = Math.Min(before + 1, Times.Length - 1);
        float span = Times[after] - Times[before];
        float t = span > 0 ? Math.Max(time - Times[before], 0) / span : 0;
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
