namespace VxMatch3;

public sealed partial class LightSlotComponent
{
    /// <summary>A running flare. When it is over, the cell's next flare uses the same entry.</summary>
    public struct IntensityChangeProcessor
    {
        public IntensityChange change;
        public bool isActive;

        /// <summary>Seconds since the start, the delay included.</summary>
        public float timeActive;

        public readonly float currentIntensity
        {
            get
            {
                float time = timeActive - change.delay;
                if (time < 0)
                {
                    return 0;
                }

                return change.Intensity(change.duration == 0 ? 0 : Math.Clamp(time / change.duration, 0, 1));
            }
        }

        public void Activate(IntensityChange change)
        {
            this.change = change;
            isActive = true;
            timeActive = 0;
        }

        /// <summary>Lets time pass; returns false when the flare is over.</summary>
        public bool Advance(float deltaTime)
        {
            if (isActive)
            {
                timeActive += deltaTime;
                isActive = timeActive < change.delay + change.duration;
            }

            return isActive;
        }
    }
}
