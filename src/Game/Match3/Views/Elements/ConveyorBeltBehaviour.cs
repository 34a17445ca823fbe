using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The view of a conveyor belt: its strips, and the two pipes of an open belt.</summary>
public sealed class ConveyorBeltBehaviour : SlotComponentBehavoiour
{
    private readonly List<ConveyorBeltSegment> segments = [];

    /// <summary>Makes the strip of one straight run.</summary>
    public Func<ConveyorBeltSegment>? strip { get; init; }

    public PipeBehaviour? entrancePipe { get; private set; }
    public PipeBehaviour? exitPipe { get; private set; }

    public void Init(Match3Game game, LevelDefinition.ConveyorBelt conveyorBeltDef, int index)
    {
        Object.LocalPosition = Vector3.Zero;
        LayStrips(game, conveyorBeltDef);
        if (conveyorBeltDef.isLoop)
        {
            return;
        }

        Color color = game.settings.pipeSettings.GetColor(index);
        IntVector2 forwards = conveyorBeltDef.lastSegment?.direction ?? IntVector2.zero;
        IntVector2 backwards = -(conveyorBeltDef.firstSegment?.direction ?? IntVector2.zero);
        exitPipe = CreatePipe(game, conveyorBeltDef.firstPosition, -backwards, isExit: true, color);
        exitPipe?.Object.SetActive(game.GetSlot(conveyorBeltDef.firstPosition + backwards) is null);
        entrancePipe = CreatePipe(game, conveyorBeltDef.lastPosition, forwards, isExit: false, color);
        entrancePipe?.Object.SetActive(game.GetSlot(conveyorBeltDef.lastPosition + forwards) is null);
        SetTile(0);
    }

    public void SetTile(float tile)
    {
        for (int i = 0; i < segments.Count; i++)
        {
            segments[i].SetTile(tile);
        }
    }

    public Color GetColor() => segments.Count > 0 ? segments[0].GetColor() : Color.White;

    public void SetColor(Color color)
    {
        for (int i = 0; i < segments.Count; i++)
        {
            segments[i].SetColor(color);
        }
    }

    private void LayStrips(Match3Game game, LevelDefinition.ConveyorBelt belt)
    {
        foreach (LevelDefinition.ConveyorBeltLinearSegment run in belt.segmentList)
        {
            if (strip?.Invoke() is { } segment)
            {
                segment.Init(run.slotList.Count, game.slotPhysicalSize);
                segment.Object.SetParent(Object);
                segment.Object.LocalPosition = game.LocalPositionOfCenter(run.slotList[0].position);
                segment.Object.LocalAngle = VxUtil.SignedAngle(Vector2.UnitY, run.direction.ToVector3().AsVector2());
                segments.Add(segment);
            }
        }
    }

    private static PipeBehaviour? CreatePipe(
        Match3Game game,
        IntVector2 position,
        IntVector2 direction,
        bool isExit,
        Color color
    )
    {
        PipeBehaviour? pipe = game.CreatePipeDontAddToSlot();
        pipe?.Init(game.LocalPositionOfCenter(position), direction.ToVector3(), isExit);
        pipe?.SetColor(color);
        return pipe;
    }
}
