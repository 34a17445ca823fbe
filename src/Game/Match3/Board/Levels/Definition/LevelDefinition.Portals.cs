namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>One more than the largest index of an entrance.</summary>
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

    /// <summary>Pairs the entrances and exits of the same index.</summary>
    public List<Portal> GetAllPortals()
    {
        List<Portal> portals = [];
        foreach (SlotDefinition slot in slots)
        {
            if (slot.isPortalExit)
            {
                Portal? portal = portals.Find(p => p.HasEntranceIndex(slot.portalExitIndex));
                portal ??= AddPortal(portals);
                portal.exitSlot = slot;
            }

            if (slot.isPortalEntrance)
            {
                Portal? portal = portals.Find(p => p.HasExitIndex(slot.portalEntranceIndex));
                portal ??= AddPortal(portals);
                portal.entranceSlot = slot;
            }
        }

        return portals;
    }

    private static Portal AddPortal(List<Portal> portals)
    {
        Portal portal = new();
        portals.Add(portal);
        return portal;
    }

    /// <summary>Takes pieces from one cell to another, anywhere on the board.</summary>
    public sealed class Portal
    {
        public SlotDefinition? entranceSlot;
        public SlotDefinition? exitSlot;

        public bool isValid => entranceSlot != null && exitSlot != null;

        public bool HasEntranceIndex(int index) => entranceSlot != null && entranceSlot.portalEntranceIndex == index;

        public bool HasExitIndex(int index) => exitSlot != null && exitSlot.portalExitIndex == index;
    }
}
