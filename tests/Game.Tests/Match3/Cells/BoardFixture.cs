using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Cells;

/// <summary>A board of bare cells whose pieces fall down, on a host of its own.</summary>
public abstract class BoardFixture : IDisposable
{
    protected readonly HeadlessHost host = new();
    protected readonly Match3Game game = new();

    public void Dispose() => host.Dispose();

    /// <summary>Rows from top to bottom: a dot is a cell, a G a generator, a blank a hole.</summary>
    protected void Lay(params string[] rows)
    {
        game.board.Init(new IntVector2(rows[0].Length, rows.Length));
        for (var y = 0; y < rows.Length; y++)
        {
            var row = rows[rows.Length - 1 - y];
            for (var x = 0; x < row.Length; x++)
            {
                if (row[x] != ' ')
                {
                    var slot = new Slot { game = game, position = new IntVector2(x, y) };
                    slot.gravity.down = true;
                    slot.canGenerateChip = row[x] == 'G';
                    game.board.SetSlot(slot.position, slot);
                }
            }
        }
    }

    protected void Link()
    {
        foreach (var slot in game.board.slots)
        {
            slot?.FillIncomingGravitySlots();
        }
    }

    protected Slot At(int x, int y) => game.board.GetSlot(new IntVector2(x, y))!;

    protected static Chip Put(Slot slot, ItemColor color = ItemColor.Red, ChipType type = ChipType.Chip)
    {
        var chip = new Chip();
        chip.Init(type, color);
        slot.AddComponent(chip);
        return chip;
    }

    protected static void Wall(Slot slot, IntVector2 side)
    {
        var wall = new WallBlocker();
        wall.Init(side);
        slot.AddComponent(wall);
    }
}
