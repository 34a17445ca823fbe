using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Makes a view pulse for a moment, such as that of an obstacle that was hit.</summary>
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

    /// <summary>Starts a pulse, also while another is running.</summary>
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

    /// <summary>Tuning of the pulse. The view keeps the last scale, so the curve should end at a scale of 1.</summary>
    public sealed class Settings
    {
        public float startScale { get; set; } = 0.8f;
        public float endScale { get; set; } = 1;

        /// <summary>Whether the curve contains the scale itself, not a share of the way from start to end.</summary>
        public bool directDriveScaleCurve { get; set; }
        public Curve? scaleCurve { get; set; }
        public float duration { get; set; }
    }
}
