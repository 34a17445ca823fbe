namespace VxMatch3;

public sealed partial class LightSlotComponent
{
    /// <summary>A light that stays on a cell until it is removed. Previews of gestures use subclasses.</summary>
    public class PermanentLight
    {
        public virtual float currentIntensity => 0;

        public virtual float GetCurrentIntensity(LightSlotComponent component) => currentIntensity;
    }
}
