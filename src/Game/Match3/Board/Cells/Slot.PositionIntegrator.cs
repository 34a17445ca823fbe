using System.Numerics;

namespace VxMatch3;

public sealed partial class Slot
{
    /// <summary>
    /// A spring that pulls the contents of a cell back to its centre after a touch has pushed them away.
    /// </summary>
    public struct PositionIntegrator
    {
        private const float StepTime = 1f / 60;

        /// <summary>Smaller distances and movements, in cells, can't be seen.</summary>
        private const float Arrived = 0.001f;

        public Vector3 currentPosition;
        public Vector3 prevPosition;
        public Vector3 acceleration;

        /// <summary>Seconds left over after the last whole step.</summary>
        public float time;

        public void SetPosition(Vector3 position)
        {
            currentPosition = position;
            prevPosition = position;
        }

        public void ResetAcceleration() => acceleration = Vector3.Zero;

        public void Update(float deltaTime, float dampingFactor, float stiffness)
        {
            time += deltaTime;
            while (time >= StepTime)
            {
                time -= StepTime;
                Step(dampingFactor, stiffness);
            }
        }

        private void Step(float dampingFactor, float stiffness)
        {
            Vector3 velocity = (currentPosition - prevPosition) * (1 - dampingFactor);
            Vector3 next = currentPosition + velocity + acceleration * StepTime * StepTime;
            prevPosition = currentPosition;
            // The pull back grows with the square of the distance.
            currentPosition = next - next * (next.Length() * stiffness * 0.5f);
            // Near the centre the pull is almost nothing: without this stop, the board would be redrawn for minutes.
            bool isNear = currentPosition.Length() < Arrived;
            bool isSlow = acceleration == Vector3.Zero && Vector3.Distance(currentPosition, prevPosition) < Arrived;
            if (isNear && isSlow)
            {
                SetPosition(Vector3.Zero);
            }
        }
    }
}
