namespace VxMatch3;

public partial class SwapToMatchAction
{
    /// <summary>The two cells that the player has swapped.</summary>
    public struct SwapActionProperties
    {
        /// <summary>The cell that the drag started in.</summary>
        public Slot slot1;

        /// <summary>The cell that the drag went to.</summary>
        public Slot slot2;

        /// <summary>Whether the pieces are put in their new places without a slide.</summary>
        public bool isInstant;

        /// <summary>Lightning that the preview of a disco ball drew.</summary>
        public List<LightingBolt>? bolts;
        public Match3Game.SwitchSlotsArguments switchSlotsArgument;
    }

    /// <summary>How brightly the two cells light up.</summary>
    public sealed class Settings
    {
        /// <summary>The light that flares up in the first cell.</summary>
        public float slot1LightIntensity { get; set; } = 2;

        /// <summary>The light that flares up in the second cell.</summary>
        public float slot2LightIntensity { get; set; } = 1;
    }
}
