using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The short pulse of a thing that was hit.</summary>
public sealed class WobbleAnimation
{
    private float time;
    private Settings? settings;
    private TransformBehaviour? transform;

    public bool isActive => settings is not null && time < settings.duration;

    public Vector3 scale
    {
        get
        {
            if (settings is null)
            {
                return Vector3.One;
            }

            float t = settings.duration == 0 ? 0 : Math.Clamp(time / settings.duration, 0, 1);
            float value = settings.scaleCurve.At(t);
            float size = settings.directDriveScaleCurve
                ? value
                : settings.startScale + (value * (settings.endScale - settings.startScale));
            return new Vector3(size, size, 1);
        }
    }

    /// <summary>Starts a pulse, anew if one is running.</summary>
    public void Init(Settings? settings, TransformBehaviour? transform)
    {
        this.settings = settings;
        this.transform = transform;
        time = 0;
    }

    public void Update(float deltaTime)
    {
        if (isActive)
        {
            time += deltaTime;
            transform?.wobbleLocalScale = scale;
        }
    }

    /// <summary>Tuning of the pulse; the curve should end where the scale is 1, for it stays there.</summary>
    public sealed class Settings
    {
        public float startScale { get; set; } = 0.8f;
        public float endScale { get; set; } = 1;

        /// <summary>The curve gives the scale itself.</summary>
        public bool directDriveScaleCurve { get; set; }
        public Curve? scaleCurve { get; set; }
        public float duration { get; set; }
    }
}
