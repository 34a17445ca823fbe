using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Framework;
using ProtoModels;

namespace VxMatch3;

public sealed partial class Match3StagesDB
{
    /// <summary>One stage: the levels of its boards, its reward and its restrictions.</summary>
    public sealed class Stage : Match3GameListener, IJsonOnDeserialized
    {
        private readonly List<LevelReference> references = [];

        public Difficulty difficulty_;

        [JsonIgnore]
        public int index;

        [JsonIgnore]
        public Match3StagesDB stages = null!;

        public LevelReference levelReference = new();

        /// <summary>The levels of a stage with several boards; empty for other stages.</summary>
        public List<LevelReference> multiLevelReference = [];
        public int coinsCount;
        public List<BoosterType> forbittenBoosters = [];
        public bool hideUIElements;
        public bool showStarDialog;
        public List<string> startMessages = [];

        /// <summary>How hard a stage is meant to be.</summary>
        public enum Difficulty
        {
            Normal = 0,
            Hard = 1,
            Nightmare = 2,
        }

        public Difficulty difficulty => difficulty_;

        public Match3Stages.Stage model => stages.GetModelForStage(this);

        public int timesPlayed => model.timesPlayed;

        public bool isPassed => model.isPassed;

        [JsonIgnore]
        public bool isIntroMessageShown
        {
            get => model.isIntroMessageShown;
            set
            {
                model.isIntroMessageShown = value;
                stages.SaveModel();
            }
        }

        /// <summary>The levels of all boards. Every call returns the same list.</summary>
        public List<LevelReference> allLevelReferences
        {
            get
            {
                references.Clear();
                references.AddRange(multiLevelReference);
                if (references.Count == 0)
                {
                    references.Add(levelReference);
                }

                return references;
            }
        }

        public bool shouldUseStarDialog => showStarDialog || hasTutorial;

        private bool hasTutorial => levelReference.level is { tutorialMatches.Count: > 0 };

        /// <summary>Whether every board has a level that can be played.</summary>
        public bool isPlayable => allLevelReferences.TrueForAll(static reference => reference.level != null);

        /// <summary>The definitions of <see cref="multiLevelReference"/>, without missing levels.</summary>
        public List<LevelDefinition> LevelsOfBoards() =>
            [.. multiLevelReference.Select(static reference => reference.level).OfType<LevelDefinition>()];

        public void OnGameComplete(GameCompleteParams completeParams)
        {
            if (completeParams.isWin)
            {
                OnWon(completeParams);
            }
            else
            {
                OnLost(completeParams);
            }
        }

        public void OnGameStarted(GameStartedParams startedParams)
        {
            model.timesPlayed++;
            stages.SaveModel();
            new Analytics.StageStartedEvent { stageState = startedParams.stageState }.Send();
        }

        void IJsonOnDeserialized.OnDeserialized() =>
            DataRule.Require(
                allLevelReferences.TrueForAll(static reference => reference.levelName.Length > 0),
                "a stage needs its levelName."
            );

        private void OnWon(GameCompleteParams completeParams)
        {
            model.isPassed = true;
            bool isCurrentStage = stages.model.passedStages == index;
            if (isCurrentStage)
            {
                stages.model.passedStages++;
            }

            stages.SaveModel();
            new Analytics.StageCompletedEvent { stageState = completeParams.stageState }.Send();
        }

        /// <summary>Records a lost stage. A stage that was left before the first move counts as not played.</summary>
        private void OnLost(GameCompleteParams completeParams)
        {
            if (completeParams.stageState is { userMovesCount: 0 })
            {
                model.timesPlayed = Math.Max(0, model.timesPlayed - 1);
                stages.SaveModel();
                return;
            }

            new Analytics.StageFailedEvent { stageState = completeParams.stageState }.Send();
        }
    }
}
