using Corvella.Engine;

namespace VxMatch3;

/// <summary>The glow of a cell and its background pattern.</summary>
public sealed class SlotLightBehaviour : SlotComponentBehavoiour
{
    public SpriteRenderer? lightSprite { get; init; }
    public SpriteRenderer? slotBckSprite { get; init; }

    /// <summary>Adds a light to the cell, and shows the light in this view.</summary>
    public void Init(Slot slot, bool isBackPatternEnabled)
    {
        LightSlotComponent light = new(slot.game.settings.lightSlotSettings);
        InitWithSlotComponent(light);
        slot.AddComponent(light);
        slotBckSprite?.Object.SetActive(isBackPatternEnabled);
    }

    public void InitWithSlotComponent(LightSlotComponent light)
    {
        lightSprite?.Object.SetActive(false);
        light.Init(this);
        Object.SetActive(true);
    }

    public void SetLight(float intensity)
    {
        if (lightSprite is not null)
        {
            lightSprite.Object.SetActive(intensity > 0);
            lightSprite.Color = lightSprite.Color.WithAlpha(intensity);
        }
    }
}
