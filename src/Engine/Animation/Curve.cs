namespace Corvella.Engine;

/// <summary>A smooth curve through key points. Before the first and after the last, its value is constant.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    // Each key has a time, a value, and the slopes before and after it.
    public static readonly Curve Linear = new(new(0, 0, 1, 1), new(1, 1, 1, 1));
    public static readonly Curve EaseInOut = new(new(0, 0), new(1, 1));
    public static readonly Curve EaseIn = new(new(0, 0), new(1, 1, 2, 2));
    public static readonly Curve EaseOut = new(new(0, 0, 2, 2), new(1, 1));
    public static readonly Curve EaseOutBack = new(new(0, 0, 4, 4), new(0.6f, 1.09f), new(1, 1));
    public static readonly Curve EaseInBack = new(new(0, 0), new(0.4f, -0.09f), new(1, 1, 4, 4));
    public static readonly Curve Bump = new(new(0, 0, 4, 4), new(0.5f, 1), new(1, 0, -4, -4));
    public static readonly Curve One = new(new CurveKey(0, 1));

    private static readonly Dictionary<string, Curve> Named = new()
    {
        ["linear"] = Linear,
        ["easeInOut"] = EaseInOut,
        ["easeIn"] = EaseIn,
        ["easeOut"] = EaseOut,
        ["easeOutBack"] = EaseOutBack,
        ["easeInBack"] = EaseInBack,
        ["bump"] = Bump,
        ["one"] = One,
    };

    private readonly CurveKey[] keys = keys;

    /// <summary>The names of the curves that data files can use.</summary>
    public static IEnumerable<string> Names => Named.Keys;

    public static Curve? ByName(string name) => Named.GetValueOrDefault(name);

    /// <summary>Returns the value at a time, or the time itself if there are no keys.</summary>
    public float Evaluate(float time)
    {
        if (keys.Length == 0)
        {
            return time;
        }

        if (time <= keys[0].Time)
        {
            return keys[0].Value;
        }

        for (int i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
            {
                return Interpolate(keys[i - 1], keys[i], time);
            }
        }

        return keys[^1].Value;
    }

    /// <summary>Evaluates the cubic Hermite spline between two keys.</summary>
    private static float Interpolate(CurveKey from, CurveKey to, float time)
    {
        float length = to.Time - from.Time;
        float t = (time - from.Time) / length;
        float squared = t * t;
        float cubed = squared * t;
        return (((2 * cubed) - (3 * squared) + 1) * from.Value)
            + ((cubed - (2 * squared) + t) * length * from.SlopeOut)
            + (((3 * squared) - (2 * cubed)) * to.Value)
            + ((cubed - squared) * length * to.SlopeIn);
    }
}
