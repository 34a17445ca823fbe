namespace VxMatch3;

/// <summary>A wall on one side of a cell.</summary>
public sealed class WallBlocker : SlotComponent
{
    public IntVector2 blockDirection;

    public override bool isMovingWithConveyor => true;

    public void Init(IntVector2 direction) => blockDirection = direction;

    public override bool isBlockingDirection(IntVector2 direction)
    {
        if (slot == null)
        {
            return false;
        }

        // Diagonal directions are blocked too.
        bool isBlockedVertically = blockDirection.y != 0 && direction.y == blockDirection.y;
        bool isBlockedHorizontally = blockDirection.x != 0 && direction.x == blockDirection.x;
        return isBlockedVertically || isBlockedHorizontally;
    }
}
