using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Shakes the whole board, such as when a bomb explodes.</summary>
public sealed class CameraShaker : Component
{
    private readonly List<Shake> shakes = [];

    public void ShakeOnce(
        float magnitude,
        float roughness,
        float fadeInTime,
        float fadeOutTime,
        Vector3 posInfluence,
        Vector3 rotInfluence
    ) => shakes.Add(new Shake(magnitude, roughness, fadeInTime, fadeOutTime, posInfluence, rotInfluence));

    protected override void Update()
    {
        Vector3 offset = Vector3.Zero;
        Vector3 turn = Vector3.Zero;
        for (int i = shakes.Count - 1; i >= 0; i--)
        {
            shakes[i].Advance(Host.Current.Clock.Delta);
            if (shakes[i].IsOver)
            {
                shakes.RemoveAt(i);
            }
            else
            {
                offset += shakes[i].Offset;
                turn += shakes[i].Turn;
            }
        }

        Object.LocalPosition = offset;
        Object.LocalAngle = turn.Z;
    }

    /// <summary>One shake, which grows and fades.</summary>
    private sealed class Shake(
        float magnitude,
        float roughness,
        float fadeInTime,
        float fadeOutTime,
        Vector3 posInfluence,
        Vector3 rotInfluence
    )
    {
        private float time;

        public Vector3 Offset => posInfluence * Swing(phase: 0);

        public Vector3 Turn => rotInfluence * Swing(phase: 2);

        public bool IsOver => time >= fadeInTime + fadeOutTime;

        public void Advance(float deltaTime) => time += deltaTime;

        /// <summary>
        /// The present offset along each axis. Waves of different lengths are added, so that the shake looks random.
        /// </summary>
        private Vector3 Swing(float phase)
        {
            float strength =
                time < fadeInTime ? time / fadeInTime : 1 - Math.Clamp((time - fadeInTime) / fadeOutTime, 0, 1);
            float wave = time * roughness * MathF.Tau;
            return new Vector3(
                    MathF.Sin(wave + phase) + (0.5f * MathF.Sin((wave * 1.7f) + phase)),
                    MathF.Cos((wave * 1.13f) + phase) - MathF.Cos(phase) + (0.5f * MathF.Sin((wave * 1.9f) + phase)),
                    MathF.Sin((wave * 0.9f) + phase)
                ) * (strength * magnitude);
        }
    }
}
