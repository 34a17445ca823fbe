using System.Globalization;
using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// The view of a magic hat. A figure rises out of the hat, and a number shows how many powerups are left.
/// </summary>
public sealed class MagicHatBehaviour : SlotComponentBehavoiour
{
    /// <summary>The figure that rises out of the hat: a rabbit or a powerup.</summary>
    public SceneObject? bunnyTransform { get; init; }
    public TextRenderer? text { get; init; }

    /// <summary>Shown instead of the number on hats that never run out.</summary>
    public SceneObject? nonCountObject { get; init; }
    public IReadOnlyList<ChipTypeLook> chipLooks { get; init; } = [];

    public Vector3 bunnyScale
    {
        get => bunnyTransform?.LocalScale ?? Vector3.One;
        set => bunnyTransform?.LocalScale = value;
    }

    public Vector3 bunnyOffset
    {
        get => bunnyTransform?.LocalPosition ?? Vector3.Zero;
        set => bunnyTransform?.LocalPosition = value;
    }

    public void Init(ChipType chipType)
    {
        for (int i = 0; i < chipLooks.Count; i++)
        {
            chipLooks[i].SetActive(chipLooks[i].chipType == chipType);
        }
    }

    public void SetCountActive(bool active)
    {
        text?.Object.SetActive(active);
        nonCountObject?.SetActive(!active);
    }

    public void SetCount(int count) => text?.Text = count.ToString(CultureInfo.InvariantCulture);

    /// <summary>Shows the figure as it is after rising for <paramref name="time"/> seconds.</summary>
    public void RaiseFigure(MagicHat.Settings settings, float time)
    {
        float duration = settings.durationForBunnyUp;
        float t = duration == 0 ? 0 : Math.Clamp(time / duration, 0, 1);
        float risen = settings.positionCurve.At(t);
        float grown = settings.scaleCurve.At(t);
        bunnyOffset = settings.bunnyOffsetIn + ((settings.bunnyOffsetOut - settings.bunnyOffsetIn) * risen);
        bunnyScale = settings.bunnyScaleIn + ((settings.bunnyScaleOut - settings.bunnyScaleIn) * grown);
    }

    /// <summary>The parts that are only shown for one kind of hat.</summary>
    public sealed record ChipTypeLook(ChipType chipType, IReadOnlyList<SceneObject> widgetsToShow)
    {
        public void SetActive(bool active)
        {
            for (int i = 0; i < widgetsToShow.Count; i++)
            {
                widgetsToShow[i].SetActive(active);
            }
        }
    }
}
