namespace VxMatch3;

public partial class DiscoBallDestroyAction
{
    /// <summary>The disco ball, the cells that it takes, and what it turns their pieces into.</summary>
    public sealed class DiscoParams
    {
        public Match3Game game { get; set; } = null!;

        /// <summary>The cell of the disco ball.</summary>
        public Slot originSlot { get; set; } = null!;
        public Chip? originBomb { get; set; }

        /// <summary>The cells that are hit, in board order.</summary>
        public List<Slot> affectedSlotsList { get; } = [];

        /// <summary>Every piece that is hit becomes a powerup of <see cref="bombType"/> first.</summary>
        public bool replaceWithBombs { get; set; }
        public ChipType bombType { get; set; }

        /// <summary>The powerup that the ball was mixed with.</summary>
        public Chip? otherBomb { get; set; }

        /// <summary>The drag has shown the effect already, so there is little left to wait for.</summary>
        public bool isInstant { get; set; }
        public bool isHavingCarpet { get; set; }
        public List<LightingBolt>? bolts { get; set; }

        /// <summary>How long the drag preview ran.</summary>
        public float affectorDuration { get; set; }
        public ItemColor itemColor { get; set; }

        public bool hasBolts => bolts is { Count: > 0 };

        public void InitWithItemColor(Slot originSlot, Match3Game game, ItemColor itemColor, bool replaceWithBombs)
        {
            this.game = game;
            this.originSlot = originSlot;
            this.itemColor = itemColor;
            foreach (Slot? slot in game.board.slots)
            {
                if (slot?.CanParticipateInDiscoBombAffectedArea(itemColor, replaceWithBombs) == true)
                {
                    affectedSlotsList.Add(slot);
                }
            }
        }
    }

    /// <summary>How a disco ball shakes, and the pace at which it reaches its pieces.</summary>
    public sealed class Settings
    {
        /// <summary>How far a piece shakes; drawn anew for each.</summary>
        public FloatRange amplitudeRange { get; set; }
        public float angleSpeed { get; set; }

        /// <summary>Seconds between the first shakes of two cells.</summary>
        public float delayBetweenAffectedSlots { get; set; } = 0.2f;

        /// <summary>Seconds of shaking before the first cell joins in.</summary>
        public float initialShakeTime { get; set; } = 0.5f;

        /// <summary>Seconds of shaking after the last cell has joined in.</summary>
        public float shakeTimeForSlot { get; set; } = 0.5f;
        public float minTotalDuration { get; set; } = 2;
        public float touchSlotLightIntensity { get; set; } = 0.6f;

        /// <summary>Jolt of the cells around each one that is destroyed.</summary>
        public float shockWaveOffset { get; set; } = 0.2f;
        public bool useCameraShake { get; set; }
        public GeneralSettings.CameraShakeSettings cameraShake { get; set; } = new();
    }
}
