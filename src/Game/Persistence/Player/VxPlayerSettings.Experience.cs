using Corvella.Engine;

namespace Corvella.Persistence;

/// <content>Gives experience for multiplayer games that were played before experience was counted.</content>
public sealed partial class VxPlayerSettings
{
    /// <summary>For each won game: 10 up to the 5th, 15 up to the 15th, and so on.</summary>
    private static readonly (int Games, int Experience)[] ForWins =
    [
        (5, 10),
        (15, 15),
        (25, 20),
        (50, 25),
        (150, 30),
        (int.MaxValue, 35),
    ];

    /// <summary>For each lost game: 1 up to the 15th, 2 up to the 25th, and so on.</summary>
    private static readonly (int Games, int Experience)[] ForLosses =
    [
        (15, 1),
        (25, 2),
        (50, 3),
        (150, 4),
        (int.MaxValue, 5),
    ];

    public bool shouldGiveExperience
    {
        get
        {
            bool hasExperience = model.rankExperienceLong != 0 || model.rankLevelDouble != 0;
            return !hasExperience && MultiplayerGamesPlayed() > 0;
        }
    }

    public static long GetExperienceToGive(int wins, int losses)
    {
        long experience = Math.Max(0, Sum(wins, ForWins) + Sum(losses, ForLosses));
        Host.Current.Log.Info($"GIVING EXPERINENCE {experience}");
        return experience;
    }

    public int MultiplayerGamesPlayed() => model.multiplayerWins + model.multiplayerLoses;

    public void CheckShouldGiveExperience(bool save)
    {
        if (!shouldGiveExperience)
        {
            return;
        }

        long experience = GetExperienceToGive(model.multiplayerWins, model.multiplayerLoses);
        Host.Current.Log.Info($"GIVING EXPERINENCE {experience}");
        model.rankExperienceLong = experience;
        if (save)
        {
            Save();
        }
    }

    /// <summary>
    /// Adds up the experience by ranges. A damaged file may contain too many games to count them one by one.
    /// </summary>
    private static long Sum(int games, (int Games, int Experience)[] ranges)
    {
        long sum = 0;
        int counted = 0;
        foreach ((int lastGame, int experience) in ranges)
        {
            int gamesInRange = Math.Max(0, Math.Min(games, lastGame) - counted);
            sum += (long)gamesInRange * experience;
            counted += gamesInRange;
        }

        return sum;
    }
}
