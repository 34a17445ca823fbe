using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>One gesture of one pointer, from the press to the release.</summary>
    public sealed class MouseParams
    {
        private AffectorBase? currentAffector;

        public State state { get; set; }

        /// <summary>Pressed and not released yet.</summary>
        public bool isMouseDown { get; set; }

        /// <summary>The preview has exchanged the two pieces on the board already.</summary>
        public bool isSlotSwitched { get; set; }

        /// <summary>Where the press was, in the board's space.</summary>
        public Vector3 mouseDownPositon { get; set; }

        /// <summary>The same in canvas units.</summary>
        public Vector3 mouseDownUIPosition { get; set; }

        public int touchId { get; set; }

        /// <summary>The pressed cell; none for a press that hit nothing of use.</summary>
        public Slot? firstHitSlot { get; set; }

        public Chip? chip { get; set; }

        /// <summary>The partner, once the swap is decided.</summary>
        public Slot? slotToSwitchWith { get; set; }

        /// <summary>Each partner is tested once a gesture.</summary>
        public Slot? lastTestedSlotToSwitchWith { get; set; }

        /// <summary>The powerups among the two pieces of the tested swap.</summary>
        public MixClass mixClass { get; } = new();

        /// <summary>Waits after the release until the preview may end.</summary>
        public IEnumerator? mouseUpEnum { get; set; }

        /// <summary>What shows the preview; the one before it is cleared.</summary>
        public AffectorBase? activeAffector
        {
            get => currentAffector;
            set
            {
                if (currentAffector != value)
                {
                    currentAffector?.Clear();
                    currentAffector = value;
                }
            }
        }

        /// <summary>A new press: this frame's or the last one's.</summary>
        public bool IsDown(InputHandler input) =>
            !isMouseDown
            && input.FirstDownPointer() is { } pointer
            && Host.Current.Clock.FrameCount - pointer.downFrame < 2;

        public bool IsUp(InputHandler input) => isMouseDown && !input.IsDown(touchId);

        public Vector2 MousePosition(InputHandler input) => input.Position(touchId);

        public void SetPointerIdToFirstDownPointer(InputHandler input) =>
            touchId = input.FirstDownPointer()?.pointerId ?? touchId;

        /// <summary>Takes the gesture's preview, locks and shine off the board.</summary>
        public void Reset(Lock mainLock)
        {
            mixClass.Clear();
            activeAffector = null;
            mainLock.UnlockAll();
            Slot.RemoveLocks(firstHitSlot, mainLock);
            Slot.RemoveLocks(slotToSwitchWith, mainLock);
            if (chip?.GetComponentBehaviour<TransformBehaviour>() is { } view)
            {
                view.localScale = Vector3.One;
                view.SetBrightness(1);
            }
        }

        public void Clear()
        {
            isSlotSwitched = false;
            state = State.Touch;
            mouseUpEnum = null;
            activeAffector = null;
            mixClass.Clear();
            isMouseDown = false;
            firstHitSlot = null;
            chip = null;
            slotToSwitchWith = null;
            lastTestedSlotToSwitchWith = null;
        }

        /// <summary>How far a gesture is decided.</summary>
        public enum State
        {
            Touch = 0,
            TapActivated = 1,
            SwapActivated = 2,
            SwapToNothingActivated = 3,
            CancelSwap = 4,
        }
    }
}
