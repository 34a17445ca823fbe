using System.Numerics;

namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>What an affector is told each frame: the finger in the board's space, and whose gesture it is.</summary>
    public readonly record struct AffectorUpdateParams(
        Vector3 currentPosition,
        MouseParams mouseParams,
        PlayerInput input
    );

    /// <summary>Previews what a gesture will do, and says how long the preview must at least be seen.</summary>
    public abstract class AffectorBase
    {
        /// <summary>Seconds for which the preview has run.</summary>
        public float affectorDuration { get; set; }

        /// <summary>The gesture may be committed.</summary>
        public virtual bool canFinish => affectorDuration >= minAffectorDuration;

        /// <summary>The next gesture need not wait until this one has been looked at.</summary>
        public virtual bool canBeCutShort => true;

        /// <summary>A decided swap should go ahead though the finger is still down.</summary>
        public virtual bool wantsToEnd => false;

        public virtual float minAffectorDuration => 0;

        /// <summary>Lifts the preview's own locks while a swap is tested.</summary>
        public virtual void ReleaseLocks() { }

        public virtual void ApplyLocks() { }

        /// <summary>Takes the preview off the board.</summary>
        public virtual void Clear() { }

        public virtual void OnUpdate(AffectorUpdateParams updateParams) { }

        /// <summary>The game has accepted the swap.</summary>
        public virtual void OnBeforeDestroy() { }

        /// <summary>Hands over what the committed move needs of the preview.</summary>
        public virtual void AddToSwitchSlotArguments(ref Match3Game.SwitchSlotsArguments switchSlotsArguments) =>
            switchSlotsArguments.affectorDuration = affectorDuration;
    }
}
