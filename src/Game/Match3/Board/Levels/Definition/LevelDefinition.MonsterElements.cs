namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>The monsters of a level.</summary>
    public sealed class MonsterElements
    {
        public List<MonsterElement> elements = [];

        public void MoveByOffset(IntVector2 offset)
        {
            foreach (MonsterElement element in elements)
            {
                element.position += offset;
            }
        }

        public bool HasElementsUnderPosition(IntVector2 p)
        {
            foreach (MonsterElement element in elements)
            {
                if (element.ContainsPosition(p))
                {
                    return true;
                }
            }

            return false;
        }

        public MonsterElements Clone() => new() { elements = elements.ConvertAll(e => e.Clone()) };
    }
}
