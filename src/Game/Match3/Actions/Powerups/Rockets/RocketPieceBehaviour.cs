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
            // In the picture, the rocket points down.
            float angleFromDown = float.RadiansToDegrees(MathF.Atan2(x, -y));
            rotatorTransform.LocalRotation = Motion.Turn(angleFromDown);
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
