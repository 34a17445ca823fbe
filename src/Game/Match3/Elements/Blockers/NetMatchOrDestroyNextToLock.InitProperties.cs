using Corvella.Framework;

namespace VxMatch3;

public sealed partial class NetMatchOrDestroyNextToLock
{
    /// <summary>What makes the cover a net, a box or a chain.</summary>
    public struct InitProperties
    {
        public bool isMoveIntoSlotSuspended;
        public bool isSlotMatchingSuspended;
        public bool isAvailableForDiscoBombSuspended;
        public bool isBlockingBurriedElement;
        public bool isAvailableForDiscoBombReplaceBombs;
        public bool isAttachGrowingElementSuspended;

        /// <summary>How the whole cell shakes when a layer goes; null: it doesn't.</summary>
        public WobbleAnimation.Settings? wobbleSettings;
        public bool isDestroyByMatchingNeighborSuspended;

        /// <summary>The hit that takes the last layer also reaches a pickup below.</summary>
        public bool canFallthroughPickup;
        public int level;

        /// <summary>What the cover counts as, for goals and particles.</summary>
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
