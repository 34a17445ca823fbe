namespace VxMatch3;

public sealed partial class WinScreen
{
    /// <summary>What a won level brought; the board's own celebration fills in the additional coins.</summary>
    public sealed class InitArguments
    {
        public long baseStageWonCoins;
        public long additionalCoins;
        public long previousCoins;
        public long currentStars;
        public Match3Game? game;
        public Action? onComplete;

        public long coinsWon => baseStageWonCoins + additionalCoins;
    }
}
