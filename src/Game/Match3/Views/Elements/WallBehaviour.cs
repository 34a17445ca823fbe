using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a wall on one side of a cell.</summary>
public sealed class WallBehaviour : Component
{
    private const float HalfCell = 0.5f;

    public SceneObject? wallVertical { get; init; }
    public SceneObject? wallHorizontal { get; init; }

    public void Init(IntVector2 direction)
    {
        bool isWallVertical = direction.x != 0;
        Object.SetActive(true);
        Put(wallVertical, direction, active: isWallVertical);
        Put(wallHorizontal, direction, active: !isWallVertical);
    }

    private static void Put(SceneObject? wall, IntVector2 direction, bool active)
    {
        wall?.SetActive(active);
        wall?.LocalPosition = direction.ToVector3() * HalfCell;
    }
}
