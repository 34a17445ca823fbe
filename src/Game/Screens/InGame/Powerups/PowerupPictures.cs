using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>How the in-game powerups look wherever they are shown.</summary>
internal static class PowerupPictures
{
    public static void Show(PowerupType type, Image image) =>
        VxUtil.SetSprite(
            image,
            Host.Current.Assets.Load<Sprite>(type == PowerupType.Hammer ? "board/hammer" : "board/power-hammer")
        );
}
