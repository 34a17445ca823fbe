namespace Corvella.Framework;

public sealed partial class VxSoundSystem
{
    /// <summary>The kinds of sound effects.</summary>
    public enum SFXType
    {
        ButtonPress,
        CancelPress,
        None,

        /// <summary>The game doesn't use it: a press without effect sounds like <see cref="CancelPress"/>.</summary>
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
