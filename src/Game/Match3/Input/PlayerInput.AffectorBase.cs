using System.Numerics;

namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>What a preview needs in each frame: the finger's position on the board, and the gesture.</summary>
    public readonly record struct AffectorUpdateParams(
        Vector3 currentPosition,
        MouseParams mouseParams,
        PlayerInput input
    );

    /// <summary>Previews what a gesture will do.</summary>
    public abstract class AffectorBase
    {
        /// <summary>Seconds for which the preview has run.</summary>
        public float affectorDuration { get; set; }

        /// <summary>Whether the preview has been shown for long enough to make the move.</summary>
        public virtual bool canFinish => affectorDuration >= minAffectorDuration;

        /// <summary>Whether the player's next press may end the preview early.</summary>
        public virtual bool canBeCutShort => true;

        /// <summary>Whether a decided swap goes ahead although the finger is still down.</summary>
        public virtual bool wantsToEnd => false;

        public virtual float minAffectorDuration => 0;

        /// <summary>Removes the preview's own locks while a swap is tested.</summary>
        public virtual void ReleaseLocks() { }

        /// <summary>Sets the locks again that <see cref="ReleaseLocks"/> has removed.</summary>
        public virtual void ApplyLocks() { }

        /// <summary>Removes the preview from the board.</summary>
        public virtual void Clear() { }

        public virtual void OnUpdate(AffectorUpdateParams updateParams) { }

        /// <summary>Called when the game has accepted the swap.</summary>
        public virtual void OnBeforeDestroy() { }

        /// <summary>Hands the move what it needs from the preview.</summary>
        public virtual void AddToSwitchSlotArguments(ref Match3Game.SwitchSlotsArguments switchSlotsArguments) =>
            switchSlotsArguments.affectorDuration = affectorDuration;
    }
}
