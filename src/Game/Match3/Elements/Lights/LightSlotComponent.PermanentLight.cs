namespace VxMatch3;

public sealed partial class LightSlotComponent
{
    /// <summary>A light that stays on a cell until its owner takes it away; touch previews derive theirs from it.</summary>
    public class PermanentLight
    {
        public virtual float currentIntensity => 0;

        public virtual float GetCurrentIntensity(LightSlotComponent component) => currentIntensity;
    }
}
