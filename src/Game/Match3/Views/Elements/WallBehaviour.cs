using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a wall on one side of a cell.</summary>
public sealed class WallBehaviour : Component
{
    public SceneObject? wallVertical { get; init; }
    public SceneObject? wallHorizontal { get; init; }

    public void Init(IntVector2 direction)
    {
        Object.SetActive(true);
        Put(wallVertical, direction, direction.x != 0);
        Put(wallHorizontal, direction, direction.x == 0);
    }

    private static void Put(SceneObject? wall, IntVector2 direction, bool active)
    {
        wall?.SetActive(active);
        wall?.LocalPosition = direction.ToVector3() * 0.5f;
    }
}
