using Corvella.Economy;
using VxMatch3;

namespace Corvella.Framework;

public sealed partial class Analytics
{
    public sealed class MovesBoughtEvent : EventBase
    {
        public GameScreen.StageState? stageState;
        public BuyMovesPricesConfig.OfferConfig? offer;
    }
}
