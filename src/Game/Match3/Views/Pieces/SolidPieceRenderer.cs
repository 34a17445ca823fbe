using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The view of a powerup: it holds a picture for every kind and shows the one that fits.</summary>
public sealed class SolidPieceRenderer : SlotComponentBehavoiour
{
    private Chip? chip;

    public IReadOnlyList<ChipTypeSettings> chipTypeSettings { get; init; } = [];

    /// <summary>Boxes around the pieces, which some colour sets have.</summary>
    public IReadOnlyList<SpriteRenderer> boxSprites { get; init; } = [];

    public void Init(Chip chip)
    {
        Init(chip.chipType);
        this.chip = chip;
        UpdateLook();
    }

    public void Init(ChipType chipType)
    {
        ChipTypeSettings? shown = null;
        for (int i = 0; i < chipTypeSettings.Count; i++)
        {
            bool isShown = chipTypeSettings[i].chipType == chipType;
            chipTypeSettings[i].obj.SetActive(isShown);
            shown = isShown ? chipTypeSettings[i] : shown;
        }

        if (shown is not null)
        {
            Vector3 turn = shown.rotation * (MathF.PI / 180);
            shown.obj.LocalRotation = Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        }
    }

    public void UpdateLook()
    {
        if (Match3Settings.instance?.GetColorSettings() is { } colors)
        {
            for (int i = 0; i < boxSprites.Count; i++)
            {
                boxSprites[i].Object.SetActive(colors.hasBoxes);
            }
        }
    }

    public void ResetVisually()
    {
        if (chip?.slot is { } slot)
        {
            Object.LocalPosition = slot.localPositionOfCenter;
        }
    }

    public override void RemoveFromGame() => LentView.GiveBack(Object);

    /// <summary>The picture of one kind of powerup, and how it is turned (degrees about the three axes).</summary>
    public sealed record ChipTypeSettings(ChipType chipType, SceneObject obj, Vector3 rotation);
}
