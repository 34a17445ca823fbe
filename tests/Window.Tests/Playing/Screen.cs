namespace Corvella.Window.Tests.Playing;

/// <summary>What the game reports to be on its screen; places are pixels from the window's upper left.</summary>
public sealed record Screen
{
    /// <summary>When it was first seen, from the start of the process.</summary>
    public double Seconds { get; init; }

    public string? Scene { get; init; }

    /// <summary>The top screen of the main scene.</summary>
    public string? ScreenName { get; init; }

    /// <summary>Width and height of the window's content.</summary>
    public int[] Size { get; init; } = [0, 0];

    public string[] Texts { get; init; } = [];

    public Button[] Buttons { get; init; } = [];

    /// <summary>Only while a level is played.</summary>
    public PlayedBoard? Board { get; init; }

    /// <summary>Only while it is in front with a car in it.</summary>
    public PlayedWorkshop? Workshop { get; init; }

    /// <summary>The room that is seen.</summary>
    public string? Room { get; init; }

    /// <summary>Only while a star waits to be dragged onto an item.</summary>
    public Swap? Purchase { get; init; }

    /// <summary>The home screen shows its room and can be used.</summary>
    public bool IsHome => this is { ScreenName: "Home", Room: not null, Buttons.Length: > 0 };

    public Button? FindButton(string name) => Buttons.FirstOrDefault(button => button.Name == name);

    /// <summary>A button by its text, or by its name where it has none.</summary>
    public sealed record Button(string Name, int[] At);

    /// <summary>The board, as far as a player needs to know it for a move.</summary>
    /// <param name="Rests">Nothing moves, and a move would be taken.</param>
    /// <param name="IsTutorial">The hand shows the only move that is allowed.</param>
    /// <param name="Moves">How many the player has made.</param>
    /// <param name="Swaps">What can be swapped, the best first.</param>
    public sealed record PlayedBoard(bool Rests, bool IsTutorial, int Moves, Swap[] Swaps)
    {
        public bool CanMove => Rests && Swaps.Length > 0;
    }

    /// <summary>What it waits for, whether a tool is in hand, and from where to where it is to be dragged.</summary>
    public sealed record PlayedWorkshop(string WaitsFor, bool IsHeld, int[] From, int[] To);

    /// <summary>The same place twice is a tap on a powerup.</summary>
    public sealed record Swap(int[] From, int[] To);
}
