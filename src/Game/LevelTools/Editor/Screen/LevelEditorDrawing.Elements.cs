namespace VxMatch3;

/// <content>The tools for buried elements, monsters and generators.</content>
internal sealed partial class LevelEditorDrawing
{
    private const int FirstHunger = 10;

    private static readonly IntVector2[] BurriedSizes = [new(1, 1), new(1, 2), new(2, 2), new(2, 3), new(3, 3)];

    private ItemColor BrushColor =>
        Brush.itemColor.IsPieceColor() ? Brush.itemColor : editor.level!.PieceColors().FirstOrDefault();

    /// <summary>
    /// Adds a small buried element. Each press on an element makes it larger, and after the largest size removes it.
    /// </summary>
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

    /// <summary>
    /// Adds a monster that eats pieces of the brush's colour. Each press on a monster adds 5 pieces, and after three
    /// times the first number removes it.
    /// </summary>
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

    /// <summary>
    /// Adds a generator to a cell. The second press on the cell adds a scripted first piece, and the third one removes
    /// both.
    /// </summary>
    private void PutDrops(LevelDefinition level, IntVector2 position)
    {
        LevelDefinition.SlotDefinition cell = level.GetSlot(position)!;
        if (cell.slotType == SlotType.Empty)
        {
            return;
        }

        if (!cell.generatorSettings.isGeneratorOn)
        {
            cell.generatorSettings = pickedGenerator.Clone();
            cell.generatorSettings.isGeneratorOn = true;
        }
        else if (level.generatorSetups.RemoveAll(setup => setup.position == position) > 0)
        {
            cell.generatorSettings = new LevelDefinition.GeneratorSettings();
        }
        else
        {
            level.generatorSetups.Add(
                new GeneratorSetup
                {
                    position = position,
                    chips = [new GeneratorSetup.GeneratorChipSetup { itemColor = BrushColor }],
                }
            );
        }
    }

    /// <summary>
    /// Changes the scripted pieces of a generator. A press after the last piece adds one. A press on a piece with the
    /// brush's colour removes it; any other piece gets the brush's colour.
    /// </summary>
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
