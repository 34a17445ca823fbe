using System.Globalization;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>A kind of powerup that comes with bought moves, and how many of it.</summary>
public sealed class OutOfMovesDialogPowerup : Component
{
    public required Image image { get; init; }
    public required Label countLabel { get; init; }

    public void Init(ChipType powerupType, int powerupCount)
    {
        VxUtil.SetSprite(
            image,
            Match3Settings.instance.GetChipDisplaySettings(powerupType, ItemColor.Uncolored)?.displaySprite
        );
        VxUtil.ChangeText(countLabel, string.Create(CultureInfo.InvariantCulture, $"+{powerupCount}"));
    }
}
