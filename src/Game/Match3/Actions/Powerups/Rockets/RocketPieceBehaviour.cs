using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a rocket half.</summary>
public sealed class RocketPieceBehaviour : FlyingViewBehaviour
{
    public List<SceneObject> verticalWidgets { get; init; } = [];

    public List<SceneObject> horizontalWidgets { get; init; } = [];

    public void SetDirection(IntVector2 direction) => SetDirection(direction.x, direction.y);

    public void SetDirection(float x, float y)
    {
        if (rotatorTransform is not null)
        {
            // The lower side of the picture is the front.
            float angle = float.RadiansToDegrees(MathF.Atan2(x, -y));
            rotatorTransform.LocalRotation = Motion.Turn(angle);
        }

        foreach (SceneObject widget in verticalWidgets)
        {
            widget.SetActive(y != 0);
        }

        foreach (SceneObject widget in horizontalWidgets)
        {
            widget.SetActive(x != 0);
        }
    }

    public void Init() => Object.SetActive(true);
}
