namespace VxMatch3;

/// <content>The tools for buried elements, monsters and generators.</content>
internal sealed partial class LevelEditorDrawing
{
    private const int MinHunger = 10;
    private const int HungerStep = 5;
    private const int MaxHunger = 30;

    private static readonly IntVector2[] BurriedSizes = [new(1, 1), new(1, 2), new(2, 2), new(2, 3), new(3, 3)];

    private ItemColor BrushColor =>
        Brush.itemColor.IsPieceColor() ? Brush.itemColor : editor.level!.PieceColors().FirstOrDefault();

    /// <summary>Adds a buried element, makes it larger, or removes it if it has the largest size.</summary>
    private static void Bury(List<LevelDefinition.BurriedElement> elements, IntVector2 position)
    {
        LevelDefinition.BurriedElement? pressed = elements.Find(element => element.ContainsPosition(position));
        if (pressed is null)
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

        int next = Array.IndexOf(BurriedSizes, pressed.size) + 1;
        if (next < BurriedSizes.Length)
        {
            pressed.size = BurriedSizes[next];
        }
        else
        {
            elements.Remove(pressed);
        }
    }

    /// <summary>Adds a monster, makes it eat more pieces, or removes it if it eats the most.</summary>
    private void PutMonster(List<LevelDefinition.MonsterElement> monsters, IntVector2 position)
    {
        LevelDefinition.MonsterElement? pressed = monsters.Find(monster => monster.ContainsPosition(position));
        if (pressed is null)
        {
            monsters.Add(
                new LevelDefinition.MonsterElement
                {
                    position = position,
                    size = new IntVector2(2, 2),
                    itemColor = BrushColor,
                    numberToCollect = MinHunger,
                }
            );
        }
        else if (pressed.numberToCollect < MaxHunger)
        {
            pressed.numberToCollect += HungerStep;
        }
        else
        {
            monsters.Remove(pressed);
        }
    }

    /// <summary>Adds a generator. A second press adds a scripted piece, and a third press removes both.</summary>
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
        else if (level.generatorSetups.Exists(setup => setup.position == position))
        {
            level.generatorSetups.RemoveAll(setup => setup.position == position);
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

    /// <summary>Adds a scripted piece. An old one is removed if it has the brush's colour, else recoloured.</summary>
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
