using System.Runtime.InteropServices;

namespace VxMatch3;

/// <summary>
/// The light of a cell. It flares up when something happens there, and stays on while a gesture aims at the cell.
/// </summary>
public sealed partial class LightSlotComponent(LightSlotComponent.Settings settings) : SlotComponent
{
    private readonly List<IntensityChangeProcessor> intensityChanges = new(8);
    private readonly List<PermanentLight> permanentLights = [];
    private SlotLightBehaviour? lightBehaviour;
    private bool isDark = true;

    public float maxIntensity => settings.maxIntensity;

    public void Init(SlotLightBehaviour? lightBehaviour) => this.lightBehaviour = lightBehaviour;

    public void AddIntensityChange(IntensityChange change)
    {
        FreeProcessor().Activate(change);
        ShowAtOnce();
    }

    /// <summary>Starts a flare at the given intensity, which fades out as the settings say.</summary>
    public void AddLight(float intensity)
    {
        IntensityChange change = settings.fadeOut;
        AddIntensityChange(change.IntensityRange(intensity, change.intensityRange.max));
    }

    public void AddLightWithDuration(float intensity, float duration)
    {
        IntensityChange change = settings.fadeOut;
        AddIntensityChange(change.IntensityRange(intensity, change.intensityRange.max).Duration(duration));
    }

    public void AddLight(PermanentLight light)
    {
        if (!permanentLights.Contains(light))
        {
            permanentLights.Add(light);
        }

        ShowAtOnce();
    }

    public void RemoveLight(PermanentLight light)
    {
        permanentLights.Remove(light);
        ShowAtOnce();
    }

    public override void OnUpdate(float deltaTime)
    {
        // Most cells of a board are dark most of the time.
        if (!isDark)
        {
            Advance(deltaTime);
        }
    }

    private void ShowAtOnce()
    {
        isDark = false;
        Advance(0);
    }

    private void Advance(float deltaTime)
    {
        float sum = 0;
        bool isAnyActive = permanentLights.Count > 0;
        foreach (ref IntensityChangeProcessor flare in CollectionsMarshal.AsSpan(intensityChanges))
        {
            if (flare.Advance(deltaTime))
            {
                sum += flare.currentIntensity;
                isAnyActive = true;
            }
        }

        for (int i = 0; i < permanentLights.Count; i++)
        {
            sum += permanentLights[i].GetCurrentIntensity(this);
        }

        isDark = !isAnyActive;
        if (lightBehaviour is not null)
        {
            lightBehaviour.SetLight(maxIntensity == 0 ? 0 : Math.Clamp(sum / maxIntensity, 0, 1));
        }
    }

    private ref IntensityChangeProcessor FreeProcessor()
    {
        int free = intensityChanges.FindIndex(static flare => !flare.isActive);
        if (free < 0)
        {
            free = intensityChanges.Count;
            intensityChanges.Add(default);
        }

        return ref CollectionsMarshal.AsSpan(intensityChanges)[free];
    }
}
