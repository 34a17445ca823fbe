namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>The powerups that a swap brings together.</summary>
    public sealed class MixClass
    {
        private readonly List<Chip> chips = [];

        public int Count => chips.Count;

        public void TryAdd(Chip? chip)
        {
            if (chip is { isPowerup: true })
            {
                chips.Add(chip);
            }
        }

        public void Clear() => chips.Clear();

        public int CountOfType(ChipType type) => CountOfType(type, type);

        public int CountOfType(ChipType type, ChipType orType)
        {
            int count = 0;
            foreach (Chip chip in chips)
            {
                count += chip.chipType == type || chip.chipType == orType ? 1 : 0;
            }

            return count;
        }

        public Chip? GetChip(ChipType type)
        {
            foreach (Chip chip in chips)
            {
                if (chip.chipType == type)
                {
                    return chip;
                }
            }

            return null;
        }

        public Chip? GetOtherChip(ChipType type)
        {
            foreach (Chip chip in chips)
            {
                if (chip.chipType != type)
                {
                    return chip;
                }
            }

            return null;
        }
    }
}
