using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The pictures of hammers and powerup pieces outside the board.</summary>
internal static class PowerupPictures
{
    public static Sprite? Of(PowerupType type) =>
        Host.Current.Assets.Load<Sprite>(type == PowerupType.Hammer ? "board/hammer" : "board/power-hammer");

    public static Sprite? Of(ChipType piece) =>
        Match3Settings.instance.GetChipDisplaySettings(piece, ItemColor.Uncolored)?.displaySprite;

    public static void Show(PowerupType type, Image image) => VxUtil.SetSprite(image, Of(type));
}
