using System.Numerics;

namespace Corvella.Engine;

/// <summary>A widget's give under the pointer: smaller while it is held, and back with a slight swing.</summary>
internal struct PressLook
{
    private const float PressedScale = 0.92f;
    private const float Stiffness = 900;
    private const float Damping = 32;

    private Vector3 restingScale;
    private float scale;
    private float speed;
    private bool isPressed;
    private bool isMoving;

    public void Press() => isPressed = true;

    public void Release() => isPressed = false;

    public void Step(SceneObject widget, float delta)
    {
        if (!isMoving)
        {
            if (!isPressed)
            {
                return;
            }

            (isMoving, restingScale, scale, speed) = (true, widget.LocalScale, 1, 0);
        }

        float goal = isPressed ? PressedScale : 1;
        speed += (((goal - scale) * Stiffness) - (speed * Damping)) * delta;
        scale += speed * delta;
        if (!isPressed && MathF.Abs(scale - 1) < 0.002f && MathF.Abs(speed) < 0.05f)
        {
            End(widget);
            return;
        }

        widget.LocalScale = restingScale * scale;
    }

    /// <summary>Gives the widget back the scale that it had before.</summary>
    public void End(SceneObject widget)
    {
        if (isMoving)
        {
            widget.LocalScale = restingScale;
        }

        isPressed = isMoving = false;
    }
}
