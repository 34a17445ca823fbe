using System.Numerics;

namespace VxMatch3;

public sealed partial class ConveyorBeltBoardComponent
{
    /// <summary>One leg of the way from the last cell of an open belt to its first.</summary>
    public sealed class LinearMove
    {
        public Vector3 startPosition;
        public Vector3 endPosition;
        public bool isStarted;
        public bool isEnded;
        public bool isJump;

        /// <summary>Whether the pieces don't swing behind their motion on this leg.</summary>
        public bool resetVisuallyWhenStart;
        public PipeBehaviour? pipe;

        public bool isRunning => isStarted && !isEnded;

        public void Reset()
        {
            isStarted = false;
            isEnded = false;
        }

        public void OnStart(Movement movement)
        {
            isStarted = true;
            if (resetVisuallyWhenStart)
            {
                movement.SetBounce(false);
            }
        }

        public void OnEnd(Movement movement)
        {
            isEnded = true;
            movement.SetBounce(true);
            if (isJump)
            {
                movement.ResetSorting();
            }

            pipe?.SetScale(1);
            pipe?.SetOffsetPosition(Vector3.Zero);
        }
    }
}
