using System.Numerics;
using System.Text.Json.Serialization;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>A hat out of which every hit pulls a bunny, which hops straight to the goals panel. It never wears out.</summary>
public sealed class MagicHat(MagicHat.Settings settings) : Producer
{
    public MagicHatBehaviour? hatBehaviour;
    public float timeSinceBunnyCollected = 100;

    public override int sortingOrder => HitOrder.Piece;

    public void Init(MagicHatBehaviour? hatBehaviour)
    {
        this.hatBehaviour = hatBehaviour;
        UpdateBunny();
    }

    public override bool IsCompatibleWithPickupGoal(Match3Goals.ChipTypeDef chipTypeDef) =>
        chipTypeDef.chipType == ChipType.BunnyChip;

    public override void OnUpdate(float deltaTime)
    {
        timeSinceBunnyCollected += deltaTime;
        UpdateBunny();
    }

    protected override void Produce(SlotDestroyParams destroyParams) => CreateBunny(destroyParams);

    public void CreateBunny(SlotDestroyParams destroyParams)
    {
        Slot hatSlot = lastConnectedSlot!;
        Match3Game game = hatSlot.game;
        Chip bunny = game.CreateCharacterInSlot(hatSlot, ChipType.BunnyChip, 0);
        bunny.RemoveFromSlot();

        CollectGoalAction action = new();
        action.Init(
            new CollectGoalAction.CollectGoalParams
            {
                goal = game.goals.GetActiveGoal(new Match3Goals.ChipTypeDef(ChipType.BunnyChip, ItemColor.Unknown)),
                chip = bunny,
                game = game,
                chipSlot = hatSlot,
                isMagicHat = true,
                explosionCentre = hatSlot.position + IntVector2.down,
                destroyParams = destroyParams,
            }
        );
        game.board.actionManager.AddAction(action);

        timeSinceBunnyCollected = 0;
        game.PlayHatEffect(hatSlot);
    }

    public void UpdateBunny() => hatBehaviour?.RaiseFigure(settings, timeSinceBunnyCollected - settings.delayUp);

    /// <summary>How the figure of a hat comes up again; powerup hats read the same record.</summary>
    public sealed class Settings : IJsonOnDeserialized
    {
        public float durationForBunnyUp { get; set; }
        public Vector3 bunnyOffsetIn { get; set; }
        public Vector3 bunnyOffsetOut { get; set; }
        public Vector3 bunnyScaleIn { get; set; }
        public Vector3 bunnyScaleOut { get; set; }
        public Curve? positionCurve { get; set; }
        public Curve? scaleCurve { get; set; }

        /// <summary>Seconds before a hat is ready again.</summary>
        public float delayUp { get; set; }

        void IJsonOnDeserialized.OnDeserialized() =>
            DataRule.Require(delayUp > 0, "a hat needs a pause (delayUp), or one blast fires all its shots");
    }
}
