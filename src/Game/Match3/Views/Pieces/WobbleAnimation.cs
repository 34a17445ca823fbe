using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Makes a view pulse for a moment, for example when an obstacle is hit.</summary>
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

            float progress = Tween.Progress(time, settings.duration);
            float value = settings.scaleCurve.At(progress);
            float size = settings.directDriveScaleCurve
                ? value
                : settings.startScale + (value * (settings.endScale - settings.startScale));
            return Motion.FlatScale(size);
        }
    }

    /// <summary>Starts a pulse. A pulse that is still running ends.</summary>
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

    /// <summary>Settings of a pulse. The view keeps the last scale, so the pulse should end at a scale of 1.</summary>
    public sealed class Settings
    {
        public float startScale { get; set; } = 0.8f;
        public float endScale { get; set; } = 1;

        /// <summary>
        /// Whether the values of the curve are scales. If not, they are the progress between the two scales above.
        /// </summary>
        public bool directDriveScaleCurve { get; set; }
        public Curve? scaleCurve { get; set; }
        public float duration { get; set; }
    }
}
