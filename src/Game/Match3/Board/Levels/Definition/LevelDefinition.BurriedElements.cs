namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>Everything buried under a level.</summary>
    public sealed class BurriedElements
    {
        public List<BurriedElement> elements = [];

        public int CountAllElements()
        {
            int count = 0;
            foreach (BurriedElement element in elements)
            {
                count += element.size.x * element.size.y;
            }

            return count;
        }

        public void MoveByOffset(IntVector2 offset)
        {
            foreach (BurriedElement element in elements)
            {
                element.position += offset;
            }
        }

        public bool HasElementsUnderPosition(IntVector2 p)
        {
            foreach (BurriedElement element in elements)
            {
                if (element.ContainsPosition(p))
                {
                    return true;
                }
            }

            return false;
        }

        public BurriedElements Clone() => new() { elements = elements.ConvertAll(e => e.Clone()) };
    }
}
