using System.Numerics;

namespace VxMatch3;

/// <summary>
/// Carries the view of a travelling component after its model: falls from cell to cell and trips through portals, one
/// flowing into the next within a step, with the speed handed on.
/// </summary>
public sealed class ComponentMotion(SlotComponent component, ChipPhysics physics)
{
    private TeleporterAnimation? portal;

    /// <summary>Made when it is first needed: most pieces never meet a portal.</summary>
    public TeleporterAnimation teleportAnimation => portal ??= new TeleporterAnimation();

    public bool isActive => physics.isActive || portal is { isActive: true };

    public long lastMoveFrameIndex =>
        Math.Max(physics.lastMoveFrameIndex, portal?.lastMoveFrame ?? TeleporterAnimation.Never);

    public float lastMoveTime => Math.Max(physics.lastMoveTime, portal?.lastMoveTime ?? TeleporterAnimation.Never);

    /// <summary>Gravity has moved the component from one cell to the next; the view sets out from the old one.</summary>
    public void Start(Slot fromSlot, Slot toSlot, bool isFromPortal)
    {
        Match3Game game = toSlot.game;
        Match3Board board = game.board;
        IntVector2 way = toSlot.position - fromSlot.position;
        float speed = 0;
        bool isNewStart = true;
        if (portal is not null && board.currentFrameIndex - portal.lastMoveFrame < 2)
        {
            speed = Math.Min(portal.currentSpeed, game.settings.pipeSettings.maxContinueVelocity);
            isNewStart = false;
        }

        if (board.currentFrameIndex - physics.lastMoveFrameIndex < 2)
        {
            speed = physics.speed;
            isNewStart = false;
        }

        if (isFromPortal)
        {
            StartPortal(fromSlot, toSlot, speed);
        }
        else
        {
            physics.speed = speed;
            StartFall(fromSlot.localPositionOfCenter, toSlot);
            if (Math.Max(Math.Abs(way.x), Math.Abs(way.y)) > 1)
            {
                game.entrances?.LeapTo(component, toSlot.localPositionOfCenter);
            }
        }

        if (isNewStart)
        {
            component.slot?.OnSlotComponentMadeAStartMove(new SlotStartMoveParams(fromSlot, toSlot, component));
        }

        component.slot?.OnSlotComponentMadeATransformChange(component);
    }

    /// <summary>A generator has made the component: it comes in from one step against the cell's gravity.</summary>
    public void StartCreated(Slot toSlot)
    {
        IntVector2 origin = toSlot.position;
        for (int i = 0; i < toSlot.gravity.forceDirections.Count; i++)
        {
            origin -= toSlot.gravity.forceDirections[i];
        }

        Vector3 start = toSlot.game.LocalPositionOfCenter(origin);
        StartFall(start, toSlot);
        if (component.GetComponentBehaviour<TransformBehaviour>() is { } view)
        {
            // It may be drawn before it falls for the first time.
            view.localPosition = start;
            component.GetComponentBehaviour<ChipBehaviour>()?.ResetCloth();
        }

        toSlot.game.entrances?.ComeOut(component, start, toSlot.localPositionOfCenter);
        component.slot?.OnSlotComponentMadeATransformChange(component);
    }

    /// <summary>Spends a step's time; false when the piece is held fast in its cell and nothing may follow in this step.</summary>
    public bool Advance(float deltaTime)
    {
        float timeLeft = deltaTime;
        int iteration = 0;
        while (true)
        {
            if (portal is { isActive: true })
            {
                timeLeft = AdvancePortal(portal, timeLeft);
                if (timeLeft <= 0)
                {
                    return true;
                }

                iteration = 0;
            }

            if (component.slot is { isChipGravitySuspended: true })
            {
                return false;
            }

            UpdateResult fall = physics.OnUpdate(new UpdateParams(iteration, timeLeft));
            if (fall.wasTraveling && !physics.isActive)
            {
                component.slot?.ApplySlotGravity();
            }

            if (fall.leftOverDeltaTime <= 0)
            {
                return true;
            }

            timeLeft = fall.leftOverDeltaTime;
            iteration++;
        }
    }

    /// <summary>The time that is left when the component has come out of its last pipe, or 0.</summary>
    private float AdvancePortal(TeleporterAnimation portal, float timeLeft)
    {
        for (int iteration = 0; portal.isActive && timeLeft > 0; iteration++)
        {
            UpdateResult trip = portal.OnUpdate(new UpdateParams(iteration, timeLeft));
            if (trip.wasTraveling && !portal.isActive)
            {
                component.slot?.ApplySlotGravity();
            }

            timeLeft = trip.leftOverDeltaTime;
        }

        return timeLeft;
    }

    private void StartFall(Vector3 from, Slot toSlot)
    {
        Match3Board board = toSlot.game.board;
        physics.StartMove(from, toSlot.localPositionOfCenter, board.currentFrameIndex, board.currentTime);
    }

    private void StartPortal(Slot fromSlot, Slot toSlot, float speed) =>
        teleportAnimation.StartMove(
            new TeleporterAnimation.MoveParams
            {
                game = toSlot.game,
                chip = component,
                initialSpeed = speed,
                entrancePipe = fromSlot.entrancePipe,
                positionToMoveFrom = fromSlot.position,
                directionToMoveFrom = FirstDirection(fromSlot),
                exitPipe = toSlot.exitPipe,
                positionToMoveTo = toSlot.position,
                directionToMoveTo = FirstDirection(toSlot),
                currentFrameIndex = toSlot.game.board.currentFrameIndex,
                currentTime = toSlot.game.board.currentTime,
            }
        );

    private static IntVector2 FirstDirection(Slot slot) =>
        slot.gravity.forceDirections.Count > 0 ? slot.gravity.forceDirections[0] : IntVector2.zero;
}
