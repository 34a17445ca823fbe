using System.Collections;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The effect of one rocket: its two halves fly in opposite directions.</summary>
public sealed class FlyLineRocketAction : RoutineAction
{
    private readonly List<FlyRocketPieceAction> pieceActions = [];
    private Params flyParams;

    public void Init(Params flyParams)
    {
        this.flyParams = flyParams;
        flyParams.bombChip?.RemoveFromSlot();
        bool isHorizontal = flyParams.rocketType == ChipType.HorizontalRocket;
        IntVector2 direction = isHorizontal ? IntVector2.right : IntVector2.up;

        // Only one half hits the common start cell.
        AddPiece(direction, ignoreOriginSlot: false);
        AddPiece(-direction, ignoreOriginSlot: true);
        flyParams.game.Play(VxSoundSystem.SFXType.FlyRocket);
    }

    protected override IEnumerator Animate()
    {
        flyParams.bombChip?.RemoveFromGame();
        foreach (FlyRocketPieceAction piece in pieceActions)
        {
            flyParams.game.board.actionManager.AddAction(piece);
        }

        yield return null;
    }

    private void AddPiece(IntVector2 direction, bool ignoreOriginSlot)
    {
        FlyRocketPieceAction piece = new();
        piece.Init(
            new FlyRocketPieceAction.Params
            {
                game = flyParams.game,
                position = flyParams.position,
                direction = direction,
                prelock = flyParams.prelock,
                isInstant = flyParams.isInstant,
                ignoreOriginSlot = ignoreOriginSlot,
                canUseScale = flyParams.canUseScale,
                isHavingCarpet = flyParams.isHavingCarpet,
                affectorExport = flyParams.affectorExport,
            }
        );
        pieceActions.Add(piece);
    }

    /// <summary>The rocket and its cell.</summary>
    public struct Params
    {
        /// <summary>Null if a missile has carried the rocket.</summary>
        public Chip? bombChip;
        public Match3Game game;
        public IntVector2 position;
        public ChipType rocketType;
        public bool prelock;
        public bool canUseScale;
        public bool isHavingCarpet;
        public bool isInstant;
        public SwapParams? swapParams;

        public readonly Match3Game.InputAffectorExport? affectorExport => swapParams?.affectorExport;
    }
}
