using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a conveyor belt: its strips, and the two pipes of an open belt.</summary>
public sealed class ConveyorBeltBehaviour : SlotComponentBehavoiour
{
    public IReadOnlyList<ConveyorBeltSegment> segments { get; init; } = [];

    /// <summary>Makes an arrow that points up, for the places where the belt goes on to the next cell.</summary>
    public Func<SceneObject>? arrow { get; init; }

    public PipeBehaviour? entrancePipe { get; private set; }
    public PipeBehaviour? exitPipe { get; private set; }

    public void Init(Match3Game game, LevelDefinition.ConveyorBelt conveyorBeltDef, int index)
    {
        Object.LocalPosition = Vector3.Zero;
        ShowDirections(game, conveyorBeltDef);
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

    private void ShowDirections(Match3Game game, LevelDefinition.ConveyorBelt belt)
    {
        foreach (LevelDefinition.ConveyorBeltLinearSegment segment in belt.segmentList)
        {
            Vector3 direction = segment.direction.ToVector3();
            foreach (LevelDefinition.SlotDefinition cell in segment.slotList)
            {
                if (arrow?.Invoke() is { } mark)
                {
                    mark.SetParent(Object);
                    mark.LocalPosition = game.LocalPositionOfCenter(cell.position) + (direction / 2);
                    mark.LocalAngle = BoardAngles.FromUp(direction);
                }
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
