using System.Numerics;

namespace VxMatch3;

public sealed partial class GameScreen
{
    /// <summary>One board of the stage in play: its game, its position and how it ended.</summary>
    public sealed class GameProgress
    {
        public required Match3Game game;
        public GameCompleteParams? completeParams;
        public bool isDone;
        public Vector3 offset;
    }
}
