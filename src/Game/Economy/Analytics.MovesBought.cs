using Corvella.Economy;
using VxMatch3;

namespace Corvella.Framework;

public sealed partial class Analytics
{
    /// <summary>The player has paid for more moves.</summary>
    public sealed class MovesBoughtEvent : EventBase
    {
        public GameScreen.StageState? stageState;
        public BuyMovesPricesConfig.OfferConfig? offer;
    }
}
