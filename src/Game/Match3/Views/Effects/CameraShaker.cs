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
        float totalStrength = 0;
        float maxStrength = 0;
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
                totalStrength += shakes[i].Strength;
                maxStrength = Math.Max(maxStrength, shakes[i].Strength);
            }
        }

        // Many shakes at once move the board no further than one.
        float scale = totalStrength > 0 ? maxStrength / totalStrength : 0;
        Object.LocalPosition = offset * scale;
        Object.LocalAngle = turn.Z * scale;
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

        /// <summary>Grows from 0 to 1, then fades back to 0.</summary>
        public float Strength =>
            time < fadeInTime ? time / fadeInTime : 1 - Math.Clamp((time - fadeInTime) / fadeOutTime, 0, 1);

        public void Advance(float deltaTime) => time += deltaTime;

        /// <summary>
        /// The current movement along each axis. Waves of different lengths are added, so that the shake looks random.
        /// </summary>
        private Vector3 Swing(float phase)
        {
            float angle = time * roughness * MathF.Tau;
            float x = MathF.Sin(angle + phase) + (0.5f * MathF.Sin((angle * 1.7f) + phase));

            // Shifted, so that the offset starts at 0 on this axis too.
            float shiftedCosine = MathF.Cos((angle * 1.13f) + phase) - MathF.Cos(phase);
            float y = shiftedCosine + (0.5f * MathF.Sin((angle * 1.9f) + phase));
            float z = MathF.Sin((angle * 0.9f) + phase);
            return new Vector3(x, y, z) * (Strength * magnitude);
        }
    }
}
