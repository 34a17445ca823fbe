namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>One more than the largest entrance index, 0 when no cell is an entrance.</summary>
    public int portalIndexCount
    {
        get
        {
            int largest = -1;
            foreach (SlotDefinition slot in slots)
            {
                largest = Math.Max(largest, slot.portalEntranceIndex);
            }

            return largest + 1;
        }
    }

    /// <summary>Joins the exits and entrances of equal index; a portal without one of its ends is not valid.</summary>
    public List<Portal> GetAllPortals()
    {
        List<Portal> portals = [];
        foreach (SlotDefinition slot in slots)
        {
            if (slot.isPortalExit)
            {
                PortalFor(portals.Find(p => p.HasEntranceIndex(slot.portalExitIndex)), portals).exitSlot = slot;
            }

            if (slot.isPortalEntrance)
            {
                PortalFor(portals.Find(p => p.HasExitIndex(slot.portalEntranceIndex)), portals).entranceSlot = slot;
            }
        }

        return portals;
    }

    private static Portal PortalFor(Portal? existing, List<Portal> portals)
    {
        if (existing != null)
        {
            return existing;
        }

        Portal portal = new();
        portals.Add(portal);
        return portal;
    }

    /// <summary>A way for pieces from one cell to another cell anywhere on the board.</summary>
    public sealed class Portal
    {
        public SlotDefinition? entranceSlot;
        public SlotDefinition? exitSlot;

        public bool isValid => entranceSlot != null && exitSlot != null;

        public bool HasEntranceIndex(int index) => entranceSlot != null && entranceSlot.portalEntranceIndex == index;

        public bool HasExitIndex(int index) => exitSlot != null && exitSlot.portalExitIndex == index;
    }
}
