using ChipSetting = VxMatch3.LevelDefinition.ChipGenerationSettings.ChipSetting;

namespace VxMatch3;

public sealed partial class LevelReader
{
    /// <summary>Reads names and notes, which change nothing in play.</summary>
    private bool TryReadLabel(string key, string value, Words words)
    {
        switch (key)
        {
            case "level":
                level.name = words.Text();
                Expect(words.IsAtEnd, $"a level's name is one word, like '{value.Replace(' ', '-')}'");
                return true;
            case "next":
                level.nextLevelName = words.Text();
                return true;
            case "previous":
                level.prevLevelName = words.Text();
                return true;
            case "description":
                level.description = TakeAll(value, words);
                return true;
            case "notes":
                level.notes = TakeAll(value, words);
                return true;
            case "tags":
                level.tags = TakeAll(value, words);
                return true;
            case "version":
                level.versionIndex = words.Int();
                return true;
            case "locked":
                level.lockLevelForEditing = words.Take("yes");
                return true;
            default:
                return false;
        }
    }

    /// <summary>Reads the goals, the number of moves, and the help for the player.</summary>
    private bool TryReadRule(string key, Words words)
    {
        switch (key)
        {
            case "difficulty":
                level.difficulty = words.Enum<Match3StagesDB.Stage.Difficulty>();
                return true;
            case "moves":
                level.goals.movesCount = words.Int();
                return true;
            case "goal":
                level.goals.goals.Add(Located(ReadGoal(words)));
                return true;
            case "hint":
                level.suggestMoveType = words.Enum<SuggestMoveType>();
                level.suggestMoveSetting = words.Enum<ShowPotentialMatchSetting>();
                return true;
            case "boosters":
                level.isPowerupPlacementSuspended = words.Take("no");
                return true;
            case "tutorial":
                level.tutorialMatches.Add(Located(ReadTutorialMatch(words)));
                return true;
            default:
                return false;
        }
    }

    /// <summary>Reads the pieces and elements that are on the board or come onto it.</summary>
    private bool TryReadContent(string key, Words words)
    {
        switch (key)
        {
            case "colors":
                level.numChips = words.Int();
                return true;
            case "piece":
                level.generationSettings.chipSettings.Add(Located(ReadChipSetting(words)));
                return true;
            case "prevent-matches":
                ReadPreventMatches(words);
                return true;
            case "buried":
                level.burriedElements.elements.Add(Located(ReadBurriedElement(words)));
                return true;
            case "monster":
                level.monsterElements.elements.Add(Located(ReadMonsterElement(words)));
                return true;
            case "falling":
                level.extraFallingElements.fallingElementsList.Add(Located(ReadFallingElement(words)));
                return true;
            case "drops":
                level.generatorSetups.Add(Located(ReadGeneratorSetup(words)));
                return true;
            case "table":
                level.generatorSlotSettings.Add(Located(ReadGeneratorTable(words)));
                return true;
            case "generator":
                ReadGenerator(words);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Takes the whole value as one text.</summary>
    private static string TakeAll(string value, Words words)
    {
        while (!words.IsAtEnd)
        {
            words.Text();
        }

        return value;
    }

    /// <summary>Remembers the line of a part of the level.</summary>
    private T Located<T>(T part)
        where T : class
    {
        file.SetLine(part, lineIndex + 1);
        return part;
    }

    /// <summary>Reads "Box all" or "Chip Red 20".</summary>
    private GoalConfig ReadGoal(Words words)
    {
        ChipType chipType = words.OneOf(LevelDefinition.GoalKinds);
        ItemColor color = ItemColor.Unknown;
        if (Match3Goals.ChipTypeDef.HasColor(chipType))
        {
            bool canBeAny = chipType == ChipType.Chip;
            color = words.OneOf(canBeAny ? [.. ItemColors.OfPieces, ItemColor.AnyColor] : ItemColors.OfPieces);
        }

        Expect(!words.IsAtEnd, "a goal ends with how many are wanted, as in 'Chip Red 20' or 'Box all'");
        return new GoalConfig
        {
            chipType = chipType,
            itemColor = color,
            collectCount = words.Take("all") ? 0 : words.Int(), // 0 means all.
        };
    }

    /// <summary>Reads "Chip Red 10": a kind, a colour and a weight.</summary>
    private static ChipSetting ReadChipSetting(Words words) =>
        new()
        {
            chipType = words.OneOf(ChipSetting.Kinds),
            itemColor = words.OneOf([.. ItemColors.OfPieces, ItemColor.Unknown]),
            weight = words.Float(),
        };

    private void ReadPreventMatches(Words words)
    {
        level.isPreventingGeneratorChipMatching = words.Take("yes");
        level.useChanceToNotPreventChipMatching = words.Take("chance");
        if (level.useChanceToNotPreventChipMatching)
        {
            level.chanceToNotPreventChipMatching = words.Float();
        }
    }

    /// <summary>Reads "3,4 to 3,5 matching 2,5 4,5". The word "off" before it disables the move.</summary>
    private LevelDefinition.TutorialMatch ReadTutorialMatch(Words words)
    {
        LevelDefinition.TutorialMatch match = new() { isEnabled = !words.Take("off"), slotToSwipe = words.Vector() };
        Expect(words.Take("to"), "a tutorial move reads like '3,4 to 3,5 matching 2,5 4,5'");
        match.exchangeSlot = words.Vector();
        if (words.Take("matching"))
        {
            while (!words.IsAtEnd)
            {
                match.matchingSlots.Add(words.Vector());
            }
        }

        return match;
    }

    /// <summary>Reads "2,5 2x3 Vertical": the top left cell, the size and the orientation.</summary>
    private static LevelDefinition.BurriedElement ReadBurriedElement(Words words) =>
        new()
        {
            position = words.Vector(),
            size = words.Vector(separator: 'x'),
            orientation = words.Enum<Orientation>(),
        };

    /// <summary>
    /// Reads "2,5 2x2 Red 12": the top left cell, the size, and the colour and number of pieces to eat.
    /// </summary>
    private static LevelDefinition.MonsterElement ReadMonsterElement(Words words) =>
        new()
        {
            position = words.Vector(),
            size = words.Vector(separator: 'x'),
            itemColor = words.OneOf(ItemColors.OfPieces),
            numberToCollect = words.Int(),
        };

    private static ExtraFallingElements.ExtraFallingElement ReadFallingElement(Words words) =>
        new() { minMovesBeforeActive = words.Int(), minCreatedChipsBeforeReactivate = words.Int() };

    /// <summary>Reads "3,8 rgb": the generator cell and its first pieces.</summary>
    private GeneratorSetup ReadGeneratorSetup(Words words)
    {
        GeneratorSetup setup = new() { position = words.Vector() };
        foreach (char symbol in words.Text())
        {
            ItemColor? color = LevelSymbols.Color(symbol);
            Expect(color != null, $"'{symbol}' is no colour");
            setup.chips.Add(new GeneratorSetup.GeneratorChipSetup { itemColor = color!.Value });
        }

        return setup;
    }

    /// <summary>
    /// Reads "30 ice 1 Chip Red 10 Chip Blue 10": the percentage of pieces from this table, their ice, and their kinds.
    /// </summary>
    private static GeneratorSlotSettings ReadGeneratorTable(Words words)
    {
        GeneratorSlotSettings table = new() { weight = words.Float(), hasIce = words.Take("ice") };
        table.iceLevel = table.hasIce ? words.Int() : 0;
        while (!words.IsAtEnd)
        {
            table.chipSettings.Add(ReadChipSetting(words));
        }

        return table;
    }

    /// <summary>Reads "a falling 2 tag 1 table 0": a symbol of the picture "generator", and its meaning.</summary>
    private void ReadGenerator(Words words)
    {
        string symbol = words.Text();
        Expect(symbol.Length == 1 && char.IsLetterOrDigit(symbol[0]), $"'{symbol}' is not one letter or digit");
        LevelDefinition.GeneratorSettings settings = new()
        {
            isGeneratorOn = !words.Take("off"),
            generateOnlyBunnies = words.Take("bunnies"),
        };
        if (words.Take("falling"))
        {
            settings.maxFallingElementsToGenerate = words.Int();
        }

        if (words.Take("tag"))
        {
            settings.chipTag = words.Int();
        }

        if (words.Take("table"))
        {
            settings.slotGeneratorSetupIndex = words.Int();
        }

        generators[symbol[0]] = settings;
    }
}
