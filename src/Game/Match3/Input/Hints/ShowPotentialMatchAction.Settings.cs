using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public sealed partial class ShowPotentialMatchAction
{
    /// <summary>When a hint comes and how it looks; times are in seconds, distances in cells.</summary>
    public sealed class Settings
    {
        /// <summary>The three phases of a flash (grow, stay, shrink) and the pause after it.</summary>
        public float duration { get; set; } = 1;

        public float stayBigDuration { get; set; } = 0.5f;

        public float scaleDownDuration { get; set; } = 0.5f;

        public float waitBetweenFlashes { get; set; } = 2;

        public Curve? scaleAnimation { get; set; }

        public Curve? scaleDownAnimation { get; set; }

        /// <summary>The size of a piece at the peak of a flash.</summary>
        public float maxScale { get; set; } = 1.2f;

        /// <summary>The pieces also shine while they grow.</summary>
        public bool useBrightness { get; set; }

        public float brightnessMax { get; set; } = 1;

        public Curve? brightnessCurve { get; set; }

        /// <summary>The hint ends when it has flashed more often than this.</summary>
        public int maxFlashes { get; set; } = 10;

        /// <summary>The nudge: half its period, its reach, its shape over that time, and the pause after it.</summary>
        public float moveDuration { get; set; } = 1;

        public float moveDistance { get; set; } = 0.5f;

        public Curve? moveCurve { get; set; }

        public float moveDelay { get; set; }

        /// <summary>How long the player and the board must rest before a hint.</summary>
        public float idleTimeBeforeShowMatch { get; set; } = 2;

        public float boardIdleTimeBeforeShowMatch { get; set; } = 2;

        /// <summary>The same while two powerups can be combined.</summary>
        public float idleTimeBeforePowerupCombine { get; set; } = 1;

        public float boardIdleTimeBeforePowerupCombine { get; set; } = 0.5f;

        /// <summary>Other times for the levels that ask for them.</summary>
        public List<ShowSettingsModifier> showSettingsModifiers { get; set; } = [];

        public ShowPotentialMatchTimes GetPotentialTimesAction(
            ShowPotentialMatchSetting setting,
            bool hasPowerupCombines,
            Match3Game game
        )
        {
            if (GetSettingsModifier(setting) is { } modifier)
            {
                return modifier.GetTimes(hasPowerupCombines, game.board.userMovesCount);
            }

            return hasPowerupCombines
                ? new ShowPotentialMatchTimes(idleTimeBeforePowerupCombine, boardIdleTimeBeforePowerupCombine)
                : new ShowPotentialMatchTimes(idleTimeBeforeShowMatch, boardIdleTimeBeforeShowMatch);
        }

        public ShowSettingsModifier? GetSettingsModifier(ShowPotentialMatchSetting setting)
        {
            foreach (ShowSettingsModifier modifier in showSettingsModifiers)
            {
                if (modifier.setting == setting)
                {
                    return modifier;
                }
            }

            return null;
        }

        /// <summary>How long the player and the board must rest.</summary>
        public readonly record struct ShowPotentialMatchTimes(
            float idleTimeBeforeShowMatch,
            float boardIdleTimeBeforeShowMatch
        );

        /// <summary>The times of levels with one hint setting; they may grow with the moves made.</summary>
        public sealed class ShowSettingsModifier
        {
            public ShowPotentialMatchSetting setting { get; set; }

            public float idleTimeBeforeShowMatch { get; set; }

            public float boardIdleTimeBeforeShowMatch { get; set; }

            public float idleTimeBeforePowerupCombine { get; set; }

            public float boardIdleTimeBeforePowerupCombine { get; set; }

            /// <summary>The times grow towards the largest ones over so many moves.</summary>
            public bool useMaxTime { get; set; }

            public int userMovesBeforeMaxTime { get; set; }

            public float idleTimeBeforeShowMatchMax { get; set; }

            public float boardIdleTimeBeforeShowMatchMax { get; set; }

            internal ShowPotentialMatchTimes GetTimes(bool hasPowerupCombines, int userMovesCount)
            {
                float idle = hasPowerupCombines ? idleTimeBeforePowerupCombine : idleTimeBeforeShowMatch;
                float boardIdle = hasPowerupCombines ? boardIdleTimeBeforePowerupCombine : boardIdleTimeBeforeShowMatch;
                float growth = useMaxTime ? Tween.Share(userMovesCount, userMovesBeforeMaxTime) : 0;
                return new ShowPotentialMatchTimes(
                    idle + ((idleTimeBeforeShowMatchMax - idle) * growth),
                    boardIdle + ((boardIdleTimeBeforeShowMatchMax - boardIdle) * growth)
                );
            }
        }
    }
}
