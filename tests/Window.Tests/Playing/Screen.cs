namespace Corvella.Window.Tests.Playing;

/// <summary>What the game reports to be on its screen; places are pixels from the window's upper left.</summary>
public sealed record Screen
{
    /// <summary>Seconds from the start of the process until the screen looked like this.</summary>
    public double Seconds { get; init; }

    public string? Scene { get; init; }

    /// <summary>The top screen of the main scene.</summary>
    public string? ScreenName { get; init; }

    /// <summary>Width and height of the window's content.</summary>
    public int[] Size { get; init; } = [0, 0];

    public string[] Texts { get; init; } = [];

    public Button[] Buttons { get; init; } = [];

    /// <summary>The board of the level; null while none is played.</summary>
    public PlayedBoard? Board { get; init; }

    /// <summary>The workshop; null unless it is in front with a car in it.</summary>
    public PlayedWorkshop? Workshop { get; init; }

    /// <summary>The name of the visible room.</summary>
    public string? Room { get; init; }

    /// <summary>
    /// From where to where a star has to be dragged to buy an item; null while nothing is being bought.
    /// </summary>
    public Swap? Purchase { get; init; }

    /// <summary>Whether the home screen shows its room and can be used.</summary>
    public bool IsHome => this is { ScreenName: "Home", Room: not null, Buttons.Length: > 0 };

    public Button? FindButton(string name) => Buttons.FirstOrDefault(button => button.Name == name);

    /// <summary>A button. Its name is its text, or that of its object if it has no text.</summary>
    public sealed record Button(string Name, int[] At);

    /// <summary>The board, as far as a player needs to know it for a move.</summary>
    /// <param name="Rests">Whether nothing moves, and the player can make a move.</param>
    /// <param name="IsTutorial">Whether a hand shows the only move that is allowed.</param>
    /// <param name="Moves">How many moves the player has made.</param>
    /// <param name="Swaps">All possible moves, the best one first.</param>
    public sealed record PlayedBoard(bool Rests, bool IsTutorial, int Moves, Swap[] Swaps)
    {
        public bool CanMove => Rests && Swaps.Length > 0;
    }

    /// <summary>
    /// What the workshop waits for, whether the player holds a tool, and from where to where the tool has to be
    /// dragged.
    /// </summary>
    public sealed record PlayedWorkshop(string WaitsFor, bool IsHeld, int[] From, int[] To);

    /// <summary>A drag from one place to another. On a board, the same place twice means a tap on a powerup.</summary>
    public sealed record Swap(int[] From, int[] To);
}
