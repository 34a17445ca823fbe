using System.Numerics;

namespace VxMatch3;

/// <summary>Moves the view of a falling piece to its new cell, which already holds the piece itself.</summary>
public sealed class ChipPhysics
{
    private const float ArrivedDistanceSquared = 1e-10f;

    public SlotComponent? chip;
    public Vector3 movingFrom;
    public Vector3 movingTo;

    /// <summary>The speeds along x and y, never negative.</summary>
    public Vector3 velocity;
    public Vector3 currentPosition;
    public bool isActive;
    public float lastMoveTime = TeleporterAnimation.Never;
    public long lastMoveFrameIndex = TeleporterAnimation.Never;

    public float speed
    {
        get => Math.Max(velocity.X, velocity.Y);
        set => velocity = new Vector3(value, value, velocity.Z);
    }

    public bool isArrivedToDestination => Vector3.DistanceSquared(currentPosition, movingTo) < ArrivedDistanceSquared;

    /// <summary>Starts a fall at the current <see cref="speed"/>.</summary>
    public void StartMove(Vector3 movingFrom, Vector3 movingTo, long frameIndex, float currentTime)
    {
        this.movingFrom = movingFrom;
        this.movingTo = movingTo;
        currentPosition = movingFrom;
        lastMoveFrameIndex = frameIndex;
        lastMoveTime = currentTime;
        isActive = !isArrivedToDestination;
    }

    public UpdateResult OnUpdate(UpdateParams updateParams)
    {
        Slot? slot = chip?.slot;
        if (!isActive || slot == null || isArrivedToDestination)
        {
            return default;
        }

        lastMoveTime = slot.game.board.currentTime;
        lastMoveFrameIndex = slot.game.board.currentFrameIndex;

        float deltaTime = updateParams.deltaTime;
        GravitySettings settings = slot.game.settings.gravitySettings;

        // Gravity accelerates the piece once in an update, even if the piece falls through several cells.
        float height = slot.normalizedPositionWithinBoard.Y;
        bool isAccelerated = updateParams.udpateIteration == 0;
        float speedGain = isAccelerated ? settings.gravityRange.Lerp(height) * deltaTime : 0;
        Accelerate(settings.minVelocityRange.Lerp(height), speedGain);

        float currentSpeed = Math.Min(settings.maxVelocity, speed);
        float stepLength = deltaTime * currentSpeed;

        Vector3 remaining = Vector3.Abs(movingTo - currentPosition);
        // Both coordinates change at full speed, so the larger distance decides.
        float remainingDistance = Math.Max(remaining.X, remaining.Y);
        currentPosition = new Vector3(
            MoveTowards(currentPosition.X, movingTo.X, stepLength),
            MoveTowards(currentPosition.Y, movingTo.Y, stepLength),
            movingTo.Z
        );
        chip?.view?.localPosition = currentPosition;
        isActive = !isArrivedToDestination;

        float timeToArrive = remainingDistance / currentSpeed;
        float leftOverTime = stepLength > remainingDistance ? deltaTime - timeToArrive : 0;
        return new UpdateResult(wasTraveling: true, leftOverTime);
    }

    private void Accelerate(float minVelocity, float gain)
    {
        velocity.X = Math.Max(velocity.X, minVelocity) + (currentPosition.X != movingTo.X ? gain : 0);
        velocity.Y = Math.Max(velocity.Y, minVelocity) + (currentPosition.Y != movingTo.Y ? gain : 0);
    }

    private static float MoveTowards(float from, float to, float step) =>
        Math.Abs(to - from) <= step ? to : from + Math.Sign(to - from) * step;
}
