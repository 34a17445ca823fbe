using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The picture of a flying rocket piece.</summary>
public sealed class RocketPieceBehaviour : FlyingViewBehaviour
{
    /// <summary>Shown in vertical flight.</summary>
    public List<SceneObject> verticalWidgets { get; init; } = [];

    /// <summary>Shown in horizontal flight.</summary>
    public List<SceneObject> horizontalWidgets { get; init; } = [];

    public void SetDirection(IntVector2 direction) => SetDirection(direction.x, direction.y);

    public void SetDirection(float x, float y)
    {
        float length = MathF.Sqrt((x * x) + (y * y));
        float angle = length < 1e-15f ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(y / length, -1, 1)));
        bool isTurnedRound = y > 0 || x < 0;
        if (rotatorTransform is not null)
        {
            rotatorTransform.LocalRotation = Motion.Turn(isTurnedRound ? angle + 180 : angle);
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
