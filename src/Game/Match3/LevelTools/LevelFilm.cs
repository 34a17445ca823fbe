using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Lets a finger make one move on a board and saves what is to be seen every twentieth of a second, for tuning looks.
/// The script names the pieces that the move needs, and the move: "3,3=B 4,3=H 3,3 to 4,3".
/// </summary>
public sealed class LevelFilm
{
    private const int StepsBefore = 45;
    private const int StepsAfter = 150;
    private const int StepsPerPicture = 3;
    private const int StepsOfSwipe = 6;

    private readonly LevelDefinition level;
    private readonly IntVector2 from;
    private readonly IntVector2 to;

    public LevelFilm(LevelDefinition level, string script)
    {
        this.level = level;
        string[] words = script.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (string word in words.Where(word => word.Contains('=')))
        {
            string[] parts = word.Split('=');
            if (level.GetSlot(Cell(parts[0])) is not { } slot || !LevelSymbols.TrySet(slot, parts[1][0]))
            {
                throw new FormatException($"'{word}' names no cell or no piece of the board.");
            }
        }

        IntVector2[] move = [.. words.Where(word => word != "to" && !word.Contains('=')).Select(Cell)];
        from = move[0];
        to = move[^1];
    }

    public void Save(string folder)
    {
        using WindowHost host = LevelWindow.Open(null);
        LevelWindow window = new(level, seed: 1, isAutomatic: false);
        for (int i = 0; i < StepsBefore; i++)
        {
            host.Step();
        }

        Vector2 start = window.ScreenPosition(from);
        Vector2 end = window.ScreenPosition(to);
        for (int i = 0; i < StepsAfter; i++)
        {
            MoveFinger(host.Input, i, start, end);
            host.Step();
            if (i % StepsPerPicture == 0)
            {
                host.SavePicture(Path.Combine(folder, $"{i * 1000 / GameClock.StepsPerSecond:0000}.png"));
            }
        }
    }

    private static void MoveFinger(InputState input, int step, Vector2 start, Vector2 end)
    {
        if (step == 0)
        {
            input.Press(0, start);
        }
        else if (step < StepsOfSwipe)
        {
            input.Move(0, Vector2.Lerp(start, end, (float)step / StepsOfSwipe));
        }
        else if (step == StepsOfSwipe)
        {
            input.Release(0, end);
        }
    }

    private static IntVector2 Cell(string text)
    {
        string[] parts = text.Split(',');
        return new IntVector2(int.Parse(parts[0]), int.Parse(parts[1]));
    }
}
