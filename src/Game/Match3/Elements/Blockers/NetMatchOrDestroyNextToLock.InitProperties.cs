using Corvella.Framework;

namespace VxMatch3;

public sealed partial class NetMatchOrDestroyNextToLock
{
    /// <summary>The properties that tell a net, a box and a chain apart.</summary>
    public struct InitProperties
    {
        public bool isMoveIntoSlotSuspended;
        public bool isSlotMatchingSuspended;

        /// <summary>Whether a disco ball leaves the cell out if it isn't mixed with a powerup.</summary>
        public bool isAvailableForDiscoBombSuspended;
        public bool isBlockingBurriedElement;

        /// <summary>Whether a disco ball mixed with a powerup may choose the cell.</summary>
        public bool isAvailableForDiscoBombReplaceBombs;
        public bool isAttachGrowingElementSuspended;

        /// <summary>How the cell shakes when a layer breaks; null if it doesn't shake.</summary>
        public WobbleAnimation.Settings? wobbleSettings;
        public bool isDestroyByMatchingNeighborSuspended;

        /// <summary>Whether the hit that breaks the last layer also reaches a pickup below.</summary>
        public bool canFallthroughPickup;
        public int level;

        /// <summary>The kind of the cover, for goals and particles.</summary>
        public ChipType chipType;
        public int sortingOrder;
        public bool overrideDisplayChipType;
        public ChipType displayChipType_;
        public bool useSound;
        public VxSoundSystem.SFXType soundType;

        public readonly ChipType displayChipType => overrideDisplayChipType ? displayChipType_ : chipType;

        public void SetDisplayChipType(ChipType type)
        {
            overrideDisplayChipType = true;
            displayChipType_ = type;
        }
    }
}
