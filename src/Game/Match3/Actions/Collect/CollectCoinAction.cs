using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>One coin that flies from a destroyed piece to the coin counter, and is paid there.</summary>
public sealed class CollectCoinAction : CollectAction
{
    private InitArguments initArguments;

    private static CollectGoalAction.Settings settings => CollectGoalAction.settings;

    protected override float timeToLockSlot => settings.timeToLockSlot;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;
        LockSlot(initArguments.chipSlot);
    }

    protected override IEnumerator Animate() => DoAnimation();

    private IEnumerator DoAnimation()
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
        IEnumerator pop = ScalePart(coin);
        while (pop.MoveNext())
        {
            yield return null;
        }

        coin?.SetSortingLayer(settings.sortingLayerFly);
        IEnumerator travel = TravelPart(coin);
        while (travel.MoveNext())
        {
            yield return null;
        }

        game.Play(VxSoundSystem.SFXType.CoinCollect);
        coin?.RemoveFromGame();
        globalLock.UnlockAll();
        game.OnCollectCoin();
        isAlive = false;
    }

    private IEnumerator ScalePart(TransformBehaviour? coin)
    {
        coin?.SetAlpha(1);
        Vector3 start = coin?.localScale ?? Vector3.One;
        Vector3 end = Motion.FlatScale(settings.scaleUpScale);
        float time = 0;
        while (time < initArguments.delay)
        {
            time += deltaTime;
            yield return null;
        }

        time = 0;
        do
        {
            time += deltaTime;
            if (coin is not null)
            {
                float t = Motion.Progress(time, settings.scaleUpDuration);
                coin.localScale = Vector3.Lerp(start, end, settings.scaleUpCurve.At(t));
            }

            yield return null;
        } while (time < settings.scaleUpDuration);
    }

    private IEnumerator TravelPart(TransformBehaviour? coin)
    {
        Vector3 start = coin?.localPosition ?? Vector3.Zero;
        Vector3 end = initArguments.game.CoinsCounterPosition with { Z = 0 };
        float time = 0;
        do
        {
            time += deltaTime;
            if (coin is not null)
            {
                float t = Motion.Progress(time, settings.travelDuration);
                coin.localPosition = Vector3.Lerp(start, end, settings.travelCurve.At(t));
            }

            yield return null;
        } while (time < settings.travelDuration);
    }

    public struct InitArguments
    {
        public Match3Game game;
        public Slot chipSlot;

        /// <summary>Seconds before the coin pops.</summary>
        public float delay;
    }
}
