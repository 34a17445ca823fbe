using Corvella.Engine;

namespace VxMatch3;

/// <content>Hands out views that belong to no cell: figures, bolts, coins. All of them may be absent.</content>
public sealed partial class Match3Game
{
    /// <summary>A powerup in flight.</summary>
    public TransformBehaviour? CreatePieceTypeBehaviour(ChipType chipType)
    {
        if (!isHudEnabled || pieceCreatorPools.Count == 0)
        {
            return null;
        }

        if (GetPool(PieceType.PowerupChip, chipType) is not { } pool)
        {
            Host.Current.Log.Error($"NO POOL FOR {chipType}");
            return null;
        }

        TransformBehaviour? view = pool.Lend()?.Get<TransformBehaviour>();
        view?.Object.Get<SolidPieceRenderer>()?.Init(chipType);
        view?.Object.SetActive(true);
        return view;
    }

    public TransformBehaviour? CreateGrowingElementPieceBehaviour() =>
        NextView<TransformBehaviour>(PieceType.Chip, ChipType.GrowingElementPiece, activate: true);

    public MonsterElementBehaviour? CreateMonsterElementBehaviour() =>
        NextView<MonsterElementBehaviour>(PieceType.MonsterElement, activate: true);

    public FlyingSaucerBehaviour? CreateFlyingSaucer() =>
        NextView<FlyingSaucerBehaviour>(PieceType.FlyingSaucer, activate: true);

    public HammerAnimationBehaviour? CreateHammerAnimationBehaviour() =>
        NextView<HammerAnimationBehaviour>(PieceType.HammerAnimation, activate: true);

    public CarpetSpreadBehaviour? CreateCarpetSpread() => NextView<CarpetSpreadBehaviour>(PieceType.CarpetSpread);

    public BurriedElementBehaviour? CreateBurriedElement() => NextView<BurriedElementBehaviour>(PieceType.BurriedBunny);

    /// <summary>
    /// An effect from the board's own pools, at the place of a piece. The game doesn't use it: its effects come from
    /// <see cref="particles"/>.
    /// </summary>
    public SceneObject? CreateParticles(Chip chip, PieceType pieceType, ChipType chipType, ItemColor itemColor)
    {
        SceneObject? effect = GetPool(pieceType, chipType, itemColor)?.Lend();
        if (chip.GetComponentBehaviour<TransformBehaviour>() is { } view)
        {
            effect?.LocalPosition = view.localPosition;
        }

        effect?.SetActive(true);
        return effect;
    }

    /// <summary>The game doesn't use it: it has a bolt for pieces and one for powerups, which follow here.</summary>
    public LightingBolt? CreateLightingBolt() => NextView<LightingBolt>(PieceType.LightingBolt);

    public LightingBolt? CreateLightingBoltChip() => NextView<LightingBolt>(PieceType.LightingBoltChip);

    public LightingBolt? CreateLightingBoltPowerup() => NextView<LightingBolt>(PieceType.LightingBoltPowerup);

    public TransformBehaviour? CreateChipFeather(Slot slot, ItemColor itemColor)
    {
        if (NextView<TransformBehaviour>(PieceType.ChipFeather) is not { } view)
        {
            return null;
        }

        view.localPosition = slot.localPositionOfCenter;
        view.Object.Get<ChipFeatherBehaviour>()?.Init(itemColor);
        view.Object.SetActive(true);
        return view;
    }

    public PipeBehaviour? CreatePipeDontAddToSlot() => NextView<PipeBehaviour>(PieceType.Pipe, activate: true);

    public TransformBehaviour? CreateCoin() => NextView<TransformBehaviour>(PieceType.Coin);

    public TransformBehaviour? CreatePointsDisplay() => NextView<TransformBehaviour>(PieceType.PointsDisplay);

    public RocketPieceBehaviour? CreateRocketPiece()
    {
        RocketPieceBehaviour? view = NextView<RocketPieceBehaviour>(PieceType.RocketPiece);
        view?.Init();
        return view;
    }
}
