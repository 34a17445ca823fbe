using System.Numerics;

namespace Corvella.Engine.Tests.Hosting;

/// <summary>A board that records each swipe.</summary>
public sealed class SwipeRecorder : PointerTarget
{
    private long lastDrag;

    public List<(Vector2 From, Vector2 To)> Swipes { get; } = [];

    /// <summary>
    /// Whether each swipe moved at least one step before its release, for boards that look at the pointer once a step.
    /// </summary>
    public bool MovedBeforeRelease { get; private set; } = true;

    protected internal override bool TakesDrags => true;

    protected internal override void OnDrag(PointerEvent pointer) => lastDrag = Host.Current.Clock.FrameCount;

    protected internal override void OnEndDrag(PointerEvent pointer)
    {
        Swipes.Add((pointer.PressPosition, pointer.Position));
        MovedBeforeRelease &= lastDrag < Host.Current.Clock.FrameCount;
    }
}
