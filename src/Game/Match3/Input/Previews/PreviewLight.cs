using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>One light that a preview lays on all its cells; it grows with the preview, and fades after it.</summary>
public abstract class PreviewLight : LightSlotComponent.PermanentLight
{
    private readonly List<LightSlotComponent> lit = [];

    /// <summary>The share of its full strength.</summary>
    public float intensityMult { get; set; }

    public void UpdateIntensity(float timeActive, float timeToFullIntensity, Curve? intensityCurve) =>
        intensityMult = intensityCurve.At(Tween.Share(timeActive, timeToFullIntensity));

    public void AddTo(List<Slot> slots)
    {
        foreach (Slot slot in slots)
        {
            if (slot.light is { } light)
            {
                light.AddLight(this);
                lit.Add(light);
            }
        }
    }

    /// <summary>Leaves a flare on each cell that is as bright as the light was there.</summary>
    public void FadeOut()
    {
        foreach (LightSlotComponent light in lit)
        {
            light.AddLight(GetCurrentIntensity(light));
        }

        Remove();
    }

    public void Remove()
    {
        foreach (LightSlotComponent light in lit)
        {
            light.RemoveLight(this);
        }

        lit.Clear();
        intensityMult = 0;
    }
}
