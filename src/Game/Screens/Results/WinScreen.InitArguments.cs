using Corvella.Engine;
using Corvella.Screens;

namespace VxMatch3;

public sealed partial class WinScreen
{
    /// <summary>The rewards of a won level. The additional coins are those for the moves left.</summary>
    public sealed class InitArguments
    {
        public long baseStageWonCoins;
        public long additionalCoins;
        public long previousCoins;
        public long previousStars;
        public long currentStars;
        public Match3Game? game;

        /// <summary>The counters on the screen to which the level leads back.</summary>
        public CurrencyPanel? currencyPanel;

        /// <summary>The picture to which the star flies.</summary>
        public SceneObject? starRect;

        /// <summary>The picture to which the coins fly.</summary>
        public SceneObject? coinRect;

        /// <summary>Called at the player's tap, before anything flies.</summary>
        public Action? onMiddle;

        /// <summary>Called when the star and all coins have landed.</summary>
        public Action? onComplete;

        public long coinsWon => baseStageWonCoins + additionalCoins;

        public void CallOnMiddle() => onMiddle?.Invoke();

        public void CallOnComplete() => onComplete?.Invoke();
    }
}
