namespace VxMatch3;

public partial class SwapToMatchAction
{
    /// <summary>The two pieces of a move, sorted into powerups and coloured pieces.</summary>
    public sealed class PowerupList
    {
        public List<Chip> powerupList { get; } = [];

        public List<Chip> coloredChips { get; } = [];

        public Chip FirstPowerup => powerupList[0];

        public ItemColor mixingColor => coloredChips[0].itemColor;

        public bool isMixingPowerups => powerupList.Count > 1;

        public bool isMixingDiscoBallWithColorElement =>
            CountChipType(ChipType.DiscoBall) == 1 && coloredChips.Count == 1;

        public bool isContainingSingleActivateablePowerup =>
            powerupList.Count == 1 && FirstPowerup.chipType != ChipType.DiscoBall;

        public bool isActivatingPowerup =>
            isMixingPowerups || isMixingDiscoBallWithColorElement || isContainingSingleActivateablePowerup;

        public void Add(Chip? chip)
        {
            if (chip is null)
            {
                return;
            }

            if (chip.isPowerup)
            {
                powerupList.Add(chip);
            }

            if (chip.canFormColorMatches)
            {
                coloredChips.Add(chip);
            }
        }

        public int CountChipType(ChipType type) => CountChipTypes(type, type);

        public int CountChipTypes(ChipType type1, ChipType type2)
        {
            int count = 0;
            foreach (Chip chip in powerupList)
            {
                count += chip.chipType == type1 || chip.chipType == type2 ? 1 : 0;
            }

            return count;
        }

        public Chip? PowerupOfType(ChipType type) => powerupList.Find(chip => chip.chipType == type);

        public Chip? OtherPowerup(ChipType type) => powerupList.Find(chip => chip.chipType != type);
    }
}
