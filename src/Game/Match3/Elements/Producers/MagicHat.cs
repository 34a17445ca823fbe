using System.Numerics;
using System.Text.Json.Serialization;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// A hat that produces a bunny for every hit, without limit. The bunny flies straight to the goals panel.
/// </summary>
public sealed class MagicHat(MagicHat.Settings settings) : Producer
{
    public MagicHatBehaviour? hatBehaviour;

    /// <summary>Seconds since the last bunny. The start value shows the first bunny at once.</summary>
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

        // Created in the cell of the hat, where the view starts to fly.
        Chip bunny = game.CreateCharacterInSlot(hatSlot, ChipType.BunnyChip, itemLevel: 0);
        bunny.RemoveFromSlot();

        Match3Goals.ChipTypeDef bunnyGoal = new(ChipType.BunnyChip, ItemColor.Unknown);
        CollectGoalAction action = new();
        action.Init(
            new CollectGoalAction.CollectGoalParams
            {
                goal = game.goals.GetActiveGoal(bunnyGoal),
                chip = bunny,
                game = game,
                chipSlot = hatSlot,
                isMagicHat = true,
                explosionCentre = hatSlot.position + IntVector2.down, // The bunny springs up, away from this cell.
                destroyParams = destroyParams,
            }
        );
        game.board.actionManager.AddAction(action);

        timeSinceBunnyCollected = 0;
        game.PlayHatEffect(hatSlot);
    }

    public void UpdateBunny() => hatBehaviour?.RaiseFigure(settings, timeSinceBunnyCollected - settings.delayUp);

    /// <summary>How the next bunny or powerup comes up in a hat.</summary>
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
