using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Shows the average number of steps per second in a label. The game doesn't use this class.</summary>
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
        count++;
        if (count >= iterationsBeforeDisplay)
        {
            VxUtil.ChangeText(label, (long)MathF.Round(sum / count));
            sum = 0;
            count = 0;
        }
    }
}
