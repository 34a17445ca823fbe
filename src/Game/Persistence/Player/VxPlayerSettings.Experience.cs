using Corvella.Engine;

namespace Corvella.Persistence;

/// <content>Gives experience for multiplayer games that were played before experience was counted.</content>
public sealed partial class VxPlayerSettings
{
    /// <summary>The experience for each won game, up to a number of games.</summary>
    private static readonly (int Games, int Experience)[] ForWins =
    [
        (5, 10),
        (15, 15),
        (25, 20),
        (50, 25),
        (150, 30),
        (int.MaxValue, 35),
    ];

    /// <summary>The experience for each lost game, up to a number of games.</summary>
    private static readonly (int Games, int Experience)[] ForLosses =
    [
        (15, 1),
        (25, 2),
        (50, 3),
        (150, 4),
        (int.MaxValue, 5),
    ];

    public bool shouldGiveExperience =>
        model.rankExperienceLong == 0 && model.rankLevelDouble == 0 && MultiplayerGamesPlayed() > 0;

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
    /// Adds up the experience by ranges instead of game by game: a damaged file may contain any number of games.
    /// </summary>
    private static long Sum(int games, (int Games, int Experience)[] ranges)
    {
        long sum = 0;
        int counted = 0;
        foreach ((int upTo, int experience) in ranges)
        {
            int inRange = Math.Max(0, Math.Min(games, upTo) - counted);
            sum += (long)inRange * experience;
            counted += inRange;
        }

        return sum;
    }
}
