namespace VxMatch3;

/// <content>What lies under several cells, and what generators drop first.</content>
internal sealed partial class LevelEditorDrawing
{
    private const int FirstHunger = 10;

    private static readonly IntVector2[] BurriedSizes = [new(1, 1), new(1, 2), new(2, 2), new(2, 3), new(3, 3)];

    private ItemColor BrushColor => Brush.itemColor <= ItemColor.Purple ? Brush.itemColor : ItemColor.Red;

    /// <summary>A new one is small; each press on it makes it larger, and after the largest it is gone.</summary>
    private static void Bury(List<LevelDefinition.BurriedElement> elements, IntVector2 position)
    {
        if (elements.Find(element => element.ContainsPosition(position)) is not { } hit)
        {
            elements.Add(
                new LevelDefinition.BurriedElement
                {
                    position = position,
                    size = BurriedSizes[0],
                    orientation = Orientation.Vertical,
                }
            );
            return;
        }

        int next = Array.IndexOf(BurriedSizes, hit.size) + 1;
        if (next < BurriedSizes.Length)
        {
            hit.size = BurriedSizes[next];
        }
        else
        {
            elements.Remove(hit);
        }
    }

    /// <summary>It eats pieces of the brush's colour; each press on it makes it hungrier, up to three times as hungry.</summary>
    private void PutMonster(List<LevelDefinition.MonsterElement> monsters, IntVector2 position)
    {
        if (monsters.Find(monster => monster.ContainsPosition(position)) is not { } hit)
        {
            monsters.Add(
                new LevelDefinition.MonsterElement
                {
                    position = position,
                    size = new IntVector2(2, 2),
                    itemColor = BrushColor,
                    numberToCollect = FirstHunger,
                }
            );
        }
        else if (hit.numberToCollect < 3 * FirstHunger)
        {
            hit.numberToCollect += 5;
        }
        else
        {
            monsters.Remove(hit);
        }
    }

    /// <summary>Scripts the first pieces of a generator, or frees it again.</summary>
    private void PutDrops(List<GeneratorSetup> setups, IntVector2 position)
    {
        if (setups.RemoveAll(setup => setup.position == position) == 0)
        {
            setups.Add(
                new GeneratorSetup
                {
                    position = position,
                    chips = [new GeneratorSetup.GeneratorChipSetup { itemColor = BrushColor }],
                }
            );
        }
    }

    /// <summary>The place after the last piece takes a new one; a piece of the brush's colour goes, another one changes.</summary>
    private void ChangeDrop(GeneratorSetup setup, int index)
    {
        if (index == setup.chips.Count)
        {
            setup.chips.Add(new GeneratorSetup.GeneratorChipSetup { itemColor = BrushColor });
        }
        else if (setup.chips[index].itemColor == BrushColor)
        {
            setup.chips.RemoveAt(index);
        }
        else
        {
            setup.chips[index].itemColor = BrushColor;
        }
    }
}
