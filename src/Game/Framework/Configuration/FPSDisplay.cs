using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Writes the steps a second into a label, as the mean of a few of them. The game doesn't use it: `bench` measures its
/// frames.
/// </summary>
public sealed class FPSDisplay : Component
{
    private float sum;
    private int count;

    public Label? label { get; init; }

    public int iterationsBeforeDisplay { get; init; } = 1;

    protected override void Update()
    {
        if (RealTime.deltaTime <= 0)
        {
            return;
        }

        sum += 1 / RealTime.deltaTime;
        if (++count >= iterationsBeforeDisplay)
        {
            VxUtil.ChangeText(label, (long)MathF.Round(sum / count));
            (sum, count) = (0, 0);
        }
    }
}
