using Corvella.Game.Tests.Match3.Boards;
using VxMatch3;

namespace Corvella.Bench;

/// <summary>Plays all levels in turn with a player who never waits.</summary>
internal static class RudeRun
{
    private const int GesturesInGame = 40;

    public static void Print(int games)
    {
        using RudePlayer player = new();
        List<LevelDefinition> levels = LevelDB.instance!.levels;
        int faults = 0;
        for (int seed = 0; seed < games; seed++)
        {
            LevelDefinition level = levels[seed % levels.Count];
            foreach (string fault in player.Play(level, seed, GesturesInGame))
            {
                Console.WriteLine($"{level.name}, seed {seed}: {fault}");
                faults++;
            }
        }

        Console.WriteLine($"{games} games, {player.Moves} moves, {faults} faults");
        Environment.ExitCode = faults == 0 ? 0 : 1;
    }
}
