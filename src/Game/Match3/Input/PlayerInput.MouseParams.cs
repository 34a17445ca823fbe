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

        /// <summary>Whether the pointer is still pressed.</summary>
        public bool isMouseDown { get; set; }

        /// <summary>Whether both pieces are in their final cells, so that the move doesn't exchange them.</summary>
        public bool isSlotSwitched { get; set; }

        /// <summary>The position of the press on the board.</summary>
        public Vector3 mouseDownPositon { get; set; }

        /// <summary>The position of the press on the screen, in canvas units.</summary>
        public Vector3 mouseDownUIPosition { get; set; }

        public int touchId { get; set; }

        /// <summary>The pressed cell. Null if the press hit nothing that can be moved.</summary>
        public Slot? firstHitSlot { get; set; }

        /// <summary>The pressed piece. The preview may have moved it to another cell.</summary>
        public Chip? chip { get; set; }

        /// <summary>The cell to swap with, once the swap is decided.</summary>
        public Slot? slotToSwitchWith { get; set; }

        /// <summary>The neighbour whose swap was tested last. No swap is tested twice in a row.</summary>
        public Slot? lastTestedSlotToSwitchWith { get; set; }

        /// <summary>The powerups among the two pieces of the tested swap.</summary>
        public MixClass mixClass { get; } = new();

        /// <summary>Waits for the end of the preview, then makes the move. Null while the gesture goes on.</summary>
        public IEnumerator? mouseUpEnum { get; set; }

        /// <summary>The running preview. The setter clears the previous one.</summary>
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

        /// <summary>Whether a new press began in this frame or the last one.</summary>
        public bool IsDown(InputHandler input) =>
            !isMouseDown
            && input.FirstDownPointer() is { } pointer
            && Host.Current.Clock.FrameCount - pointer.downFrame < 2;

        public bool IsUp(InputHandler input) => isMouseDown && !input.IsDown(touchId);

        public Vector2 MousePosition(InputHandler input) => input.Position(touchId);

        public void SetPointerIdToFirstDownPointer(InputHandler input) =>
            touchId = input.FirstDownPointer()?.pointerId ?? touchId;

        /// <summary>Removes the preview, the locks and the brightness of the gesture from the board.</summary>
        public void Reset(Lock mainLock)
        {
            mixClass.Clear();
            activeAffector = null;
            mainLock.UnlockAll();
            Slot.RemoveLocks(firstHitSlot, mainLock);
            Slot.RemoveLocks(slotToSwitchWith, mainLock);
            if (chip?.view is { } view)
            {
                view.localScale = Vector3.One;
                view.SetBrightness(1);
            }
        }

        /// <summary>Removes the gesture's data.</summary>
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

        /// <summary>What a gesture will do.</summary>
        public enum State
        {
            /// <summary>A cell is pressed, and there is nothing to preview yet.</summary>
            Touch = 0,

            /// <summary>The effect of a tap is previewed.</summary>
            TapActivated = 1,

            /// <summary>A swap is decided and previewed.</summary>
            SwapActivated = 2,

            /// <summary>The swap is forbidden or makes no match: the piece returns to its cell.</summary>
            SwapToNothingActivated = 3,

            /// <summary>A powerup can't make this swap: it moves a little and returns.</summary>
            CancelSwap = 4,
        }
    }
}
