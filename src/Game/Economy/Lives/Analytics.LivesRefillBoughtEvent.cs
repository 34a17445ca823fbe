using Corvella.Economy;

namespace Corvella.Framework;

public sealed partial class Analytics
{
    /// <summary>The player has paid for all missing lives.</summary>
    public sealed class LivesRefillBoughtEvent : EventBase
    {
        public LivesPriceConfig.PriceConfig? config;
        public int livesBeforeRefill;
        public int livesAfterRefill;
    }
}
