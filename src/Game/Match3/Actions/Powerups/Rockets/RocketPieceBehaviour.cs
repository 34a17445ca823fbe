using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a flying rocket piece.</summary>
public sealed class RocketPieceBehaviour : FlyingViewBehaviour
{
    /// <summary>Shown in vertical flight.</summary>
    public List<SceneObject> verticalWidgets { get; init; } = [];

    /// <summary>Shown in horizontal flight.</summary>
    public List<SceneObject> horizontalWidgets { get; init; } = [];

    public void SetDirection(IntVector2 direction) => SetDirection(direction.x, direction.y);

    public void SetDirection(float x, float y)
    {
        if (rotatorTransform is not null)
        {
            // The piece flies with its lower side ahead.
            rotatorTransform.LocalRotation = Motion.Turn(float.RadiansToDegrees(MathF.Atan2(x, -y)));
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
