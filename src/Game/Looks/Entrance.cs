using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Lets its object come in softly each time that it is shown: it grows, moves and appears to its own place.</summary>
public sealed class Entrance : Component
{
    private CanvasGroup? group;
    private Vector3 restingScale;
    private Vector2 restingPosition;
    private float time;

    /// <summary>Seconds until it begins, for parts that follow one another.</summary>
    public float Delay { get; init; }

    public float Duration { get; init; } = 0.28f;

    /// <summary>How large it is at first.</summary>
    public float FromScale { get; init; } = 0.82f;

    /// <summary>Where it comes from, in canvas units from its place.</summary>
    public Vector2 From { get; init; }

    /// <summary>Off for what takes the place of something else, which would leave a hole for a moment.</summary>
    public bool FadesIn { get; init; } = true;

    public Curve Curve { get; init; } = Curve.EaseOutBack;

    /// <summary>Whether an object is still on its way to its place, by itself or with something that it is part of.</summary>
    public static bool IsComing(SceneObject? part) =>
        part is not null
        && (
            (part.Get<Entrance>() is { IsRunning: true } entrance && entrance.time < entrance.Duration)
            || IsComing(part.Parent)
        );

    protected override void Wake() => group = Object.Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    protected override void OnEnable()
    {
        restingScale = Object.LocalScale;
        restingPosition = Object.Get<UiBox>()!.AnchoredPosition;
        time = -Delay;
        Pose(0);
    }

    protected override void Update()
    {
        if (time >= Duration)
        {
            return;
        }

        time += Host.Current.Clock.Delta;
        Pose(Math.Clamp(time / Duration, 0, 1));
    }

    protected override void OnDisable()
    {
        if (time < Duration)
        {
            time = Duration;
            Pose(1);
        }
    }

    private void Pose(float t)
    {
        float shown = Curve.Evaluate(t);
        Object.LocalScale = restingScale * float.Lerp(FromScale, 1, shown);
        Object.Get<UiBox>()!.AnchoredPosition = restingPosition + (From * (1 - shown));
        group!.Alpha = FadesIn ? Math.Min(1, t * 2) : 1;
    }
}
