namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>One scripted move that the tutorial asks the player to make.</summary>
    public sealed class TutorialMatch
    {
        public bool isEnabled;
        public List<IntVector2> matchingSlots = [];
        public IntVector2 slotToSwipe;
        public IntVector2 exchangeSlot;

        public bool Contains(IntVector2 p) => matchingSlots.Contains(p) || slotToSwipe == p || exchangeSlot == p;

        public void OffsetAllSlots(IntVector2 offset)
        {
            for (int i = 0; i < matchingSlots.Count; i++)
            {
                matchingSlots[i] += offset;
            }

            slotToSwipe += offset;
            exchangeSlot += offset;
        }

        public TutorialMatch Clone() =>
            new()
            {
                isEnabled = isEnabled,
                matchingSlots = [.. matchingSlots],
                slotToSwipe = slotToSwipe,
                exchangeSlot = exchangeSlot,
            };
    }
}
