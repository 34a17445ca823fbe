using System.Collections;

namespace VxMatch3;

public sealed partial class GameScreen
{
    /// <summary>A stage in play: its boards share one move budget and one list of goals.</summary>
    public sealed class StageState
    {
        public readonly List<GameProgress> gameProgressList = [];
        public IEnumerator? runnerEnumerator;
        public readonly MultiLevelGoals goals = new();
        public int currentGameProgressIndex;
        public int hammersUsed;
        public int powerHammersUsed;

        public int userMovesCount
        {
            get
            {
                int sum = 0;
                for (int i = 0; i < gameProgressList.Count; i++)
                {
                    sum += gameProgressList[i].game.board.userMovesCount;
                }

                return sum;
            }
        }

        public int additionalMoves
        {
            get
            {
                int sum = 0;
                for (int i = 0; i < gameProgressList.Count; i++)
                {
                    sum += gameProgressList[i].game.board.totalAdditionalMoves;
                }

                return sum;
            }
        }

        public int userScore
        {
            get
            {
                int sum = 0;
                for (int i = 0; i < gameProgressList.Count; i++)
                {
                    sum += gameProgressList[i].game.board.userScore;
                }

                return sum;
            }
        }

        public int MovesRemaining => goals.TotalMovesCount + additionalMoves - userMovesCount;

        public GameProgress? currentGameProgress =>
            (uint)currentGameProgressIndex < (uint)gameProgressList.Count
                ? gameProgressList[currentGameProgressIndex]
                : null;

        public GameProgress? GameProgressForGame(Match3Game? game)
        {
            for (int i = 0; i < gameProgressList.Count; i++)
            {
                if (gameProgressList[i].game == game)
                {
                    return gameProgressList[i];
                }
            }

            return null;
        }
    }
}
