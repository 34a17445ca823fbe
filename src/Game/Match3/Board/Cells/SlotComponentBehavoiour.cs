using Corvella.Engine;

namespace VxMatch3;

/// <summary>Base of the views that draw a cell component.</summary>
public abstract class SlotComponentBehavoiour : Component
{
    public virtual void OnAddedToSlotComponent(SlotComponent component) { }

    /// <summary>Hides the view and returns it to its pool.</summary>
    public virtual void RemoveFromGame() { }
}
