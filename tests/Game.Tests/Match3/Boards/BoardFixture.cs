using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Boards;

/// <summary>A board of bare cells whose pieces fall down, on a host of its own.</summary>
public abstract class BoardFixture : IDisposable
{
    protected readonly HeadlessHost host = new();
    protected readonly Match3Game game = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Lays out the board in rows from top to bottom: a dot is a cell, an x a cell with a generator, and a dash a hole.
    /// </summary>
    protected void Lay(params string[] rows)
    {
        game.board.Init(new IntVector2(rows[0].Length, rows.Length));
        for (int y = 0; y < rows.Length; y++)
        {
            string row = rows[rows.Length - 1 - y];
            for (int x = 0; x < row.Length; x++)
            {
                Assert.Contains(row[x], "-.x");
                if (row[x] != '-')
                {
                    Slot slot = new() { game = game, position = new IntVector2(x, y) };
                    slot.gravity.down = true;
                    slot.canGenerateChip = row[x] == 'x';
                    game.board.SetSlot(slot.position, slot);
                }
            }
        }
    }

    /// <summary>Finds for every cell the cells from which pieces can fall into it.</summary>
    protected void Link()
    {
        foreach (Slot? slot in game.board.slots)
        {
            slot?.FillIncomingGravitySlots();
        }
    }

    protected Slot At(int x, int y) => game.board.GetSlot(new IntVector2(x, y))!;

    protected static Chip Put(Slot slot, ItemColor color = ItemColor.Red, ChipType type = ChipType.Chip)
    {
        Chip chip = new();
        chip.Init(type, color, slot.game.settings);
        slot.AddComponent(chip);
        return chip;
    }

    protected static void Wall(Slot slot, IntVector2 side)
    {
        WallBlocker wall = new();
        wall.Init(side);
        slot.AddComponent(wall);
    }
}
