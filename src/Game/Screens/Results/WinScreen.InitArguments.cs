using Corvella.Engine;
using Corvella.Screens;

namespace VxMatch3;

public sealed partial class WinScreen
{
    /// <summary>What a won level brought; the additional coins are those for the moves left.</summary>
    public sealed class InitArguments
    {
        public long baseStageWonCoins;
        public long additionalCoins;
        public long previousCoins;
        public long previousStars;
        public long currentStars;
        public Match3Game? game;

        /// <summary>The counters of the screen that the level leads back to, and where on them things land.</summary>
        public CurrencyPanel? currencyPanel;
        public SceneObject? starRect;
        public SceneObject? coinRect;

        /// <summary>At the player's tap, before anything flies.</summary>
        public Action? onMiddle;

        /// <summary>When all has landed.</summary>
        public Action? onComplete;

        public long coinsWon => baseStageWonCoins + additionalCoins;

        public void CallOnMiddle() => onMiddle?.Invoke();

        public void CallOnComplete() => onComplete?.Invoke();
    }
}
