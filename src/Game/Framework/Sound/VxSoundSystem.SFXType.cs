namespace Corvella.Framework;

public sealed partial class VxSoundSystem
{
    /// <summary>The kinds of sound effects.</summary>
    public enum SFXType
    {
        ButtonPress,
        CancelPress,
        None,

        /// <summary>For a press without effect. The game uses <see cref="CancelPress"/> instead.</summary>
        ButtonFail,
        FlyIn,
        ButtonConfirm,
        Flip,
        PurchaseSuccess,
        GiftPresented,
        GiftOpen,
        ChipSwap,
        ChipTap,
        CollectGoal,
        GoalsComplete,
        FlyRocket,
        CollectGoalStart,
        CreatePowerup,
        BombExplode,
        PlainMatch,
        SeekingMissleTakeOff,
        DiscoBallElectricity,
        DiscoBallExplode,
        CoinCollect,
        CoinCollectStart,
        BreakColorSlate,
        BreakBox,
        FlyCrossRocketAction,
        BreakChain,
        BreakIce,
        GingerbreadManRescue,
        SeekingMissleLand,
        HammerHit,
        PowerHammerHit,
        HammerStart,
        GrowingElementFinish,
        GrowingElementGrowFlower,
        CollectMoreMoves,
        CollectMoreMovesStart,
        RockBreak,
        ChocolateBreak,
        SnowDestroy,
        SnowCreate,
        BunnyOutOfHat,
        WinScreenStart,
        WinScreenReceieveAnimationStart,
        RecieveStar,
        RecieveCoin,
        YouWinAnimation,
    }
}
