using Corvella.Engine;

namespace VxMatch3;

/// <summary>The base class of all views of cell components.</summary>
public abstract class SlotComponentBehavoiour : Component
{
    public virtual void OnAddedToSlotComponent(SlotComponent component) { }

    /// <summary>Hides the view and returns it to its pool.</summary>
    public virtual void RemoveFromGame() { }
}
