using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;
using VxMatch3;

namespace Corvella.Economy;

/// <summary>Decides when the player is asked to rate the game, and remembers the answers.</summary>
[AssetName(nameof(RateCallerSettings))]
public sealed class RateCallerSettings : AssetSingleton<RateCallerSettings>
{
    public const string RateFilename = "internalRB.byte";

    public int minStagesBetweenRates { get; set; } = 5;

    /// <summary>The conditions for the first question, the second, and so on.</summary>
    public List<RateIntervalConfig> checkIntervals { get; set; } = [];

    public AppRateDAO model { get; private set; } = new();

    /// <summary>The condition for the next question. Null if there is none.</summary>
    public RateIntervalConfig? checkInterval => checkIntervals.ElementAtOrDefault(model.timesRateShown);

    public int timesShown => model.timesRateShown;

    public long lastShownTime => model.timestampWhenAskedForRate;

    public bool ShouldShow(int levelsPassed)
    {
        // Despite its name, the stored value is the number of all stages passed at the last question.
        long stagesSinceLastQuestion = (long)levelsPassed - model.stagesPassedSinceLastRate;
        bool hasWaited = stagesSinceLastQuestion >= minStagesBetweenRates;
        bool isQuestionDue = checkInterval is { } interval && interval.ShouldShow(levelsPassed);
        return hasWaited && isQuestionDue && !model.userRatedApp;
    }

    public void OnDialogShow()
    {
        model.timestampWhenAskedForRate = Host.Current.Clock.Now.Ticks;
        model.timesRateShown++;

        model.stagesPassedSinceLastRate = Match3StagesDB.instance?.passedStages ?? 0;
        Save();
    }

    public void OnUserRated()
    {
        model.userRatedApp = true;
        Save();
    }

    public void OnUserNotLike()
    {
        model.userDoesNotLikeApp = true;
        Save();
    }

    /// <summary>
    /// Clears the record, but remembers whether the player dislikes the game. The game doesn't use this method.
    /// </summary>
    public void Reset()
    {
        model = new AppRateDAO { userDoesNotLikeApp = model.userDoesNotLikeApp };
        Save();
    }

    public void ReloadModel() => model = SaveFiles.Load<AppRateDAO>(RateFilename) ?? new AppRateDAO();

    public void Save() => ProtoIO.SaveToFileCS(RateFilename, model);

    protected override void UpdateData()
    {
        ReloadModel();
        FileIOChanges.instance.OnChange(ReloadModel);
    }

    /// <summary>After how many passed stages the player may be asked.</summary>
    public sealed class RateIntervalConfig : IJsonOnDeserialized
    {
        public int levelsPassedThreshold { get; set; }

        public bool ShouldShow(int levelsPassed) => levelsPassed >= levelsPassedThreshold;

        void IJsonOnDeserialized.OnDeserialized() =>
            DataRule.Require(levelsPassedThreshold > 0, "nobody is asked before the first stage.");
    }
}
