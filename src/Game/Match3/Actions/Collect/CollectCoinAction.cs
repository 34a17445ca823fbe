using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>
/// Flies a coin from a destroyed powerup to the coin counter, which then shows one more. The coin itself was
/// paid when the level was won.
/// </summary>
public sealed class CollectCoinAction : CollectAction
{
    private InitArguments initArguments;

    private CollectGoalAction.Settings settings => initArguments.game.settings.collectGoalSettings;

    protected override float timeToLockSlot => settings.timeToLockSlot;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;
        LockSlot(initArguments.chipSlot);
    }

    protected override IEnumerator Animate()
    {
        Match3Game game = initArguments.game;
        TransformBehaviour? coin = game.CreateCoin();
        if (coin is not null)
        {
            coin.localPosition = initArguments.chipSlot.localPositionOfCenter;
            coin.SetSortingLayer(settings.sortingLayer);
            coin.Object.SetActive(true);
        }

        game.Play(VxSoundSystem.SFXType.CoinCollectStart);
        yield return ScalePart(coin);
        coin?.SetSortingLayer(settings.sortingLayerFly);
        yield return TravelPart(coin);
        game.Play(VxSoundSystem.SFXType.CoinCollect);
        coin?.RemoveFromGame();
        globalLock.UnlockAll();
        game.OnCollectCoin();
    }

    private IEnumerator ScalePart(TransformBehaviour? coin)
    {
        coin?.SetAlpha(1);
        Vector3 start = coin?.localScale ?? Vector3.One;
        Vector3 end = Motion.FlatScale(settings.scaleUpScale);
        yield return Wait(initArguments.delay);
        yield return Play(settings.scaleUpDuration, Grow);

        void Grow(float t) => coin?.localScale = Vector3.Lerp(start, end, settings.scaleUpCurve.At(t));
    }

    private IEnumerator TravelPart(TransformBehaviour? coin)
    {
        Vector3 start = coin?.localPosition ?? Vector3.Zero;
        Vector3 end = initArguments.game.CoinsCounterPosition with { Z = 0 };
        return Play(settings.travelDuration, Fly);

        void Fly(float t) => coin?.localPosition = Vector3.Lerp(start, end, settings.travelCurve.At(t));
    }

    /// <summary>The coin's cell and delay.</summary>
    public struct InitArguments
    {
        public Match3Game game;
        public Slot chipSlot;

        /// <summary>Seconds before the coin moves.</summary>
        public float delay;
    }
}
