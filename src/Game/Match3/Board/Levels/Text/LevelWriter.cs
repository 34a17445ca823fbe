using System.Globalization;
using System.Text;
using Generator = (char Symbol, VxMatch3.LevelDefinition.GeneratorSettings Settings);
using ChipSetting = VxMatch3.LevelDefinition.ChipGenerationSettings.ChipSetting;

namespace VxMatch3;

/// <summary>Writes a level as text, which <see cref="LevelReader"/> can read.</summary>
public sealed class LevelWriter
{
    private readonly StringBuilder text = new();
    private readonly LevelDefinition level;

    private LevelWriter(LevelDefinition level) => this.level = level;

    public static string Write(LevelDefinition level)
    {
        LevelWriter writer = new(level);
        writer.WriteNames();
        writer.WriteGoals();
        writer.WritePieces();
        writer.WriteRules();
        writer.WriteElements();
        List<Generator> generators = writer.WriteGenerators();
        writer.WritePicture("board", LevelSymbols.Symbol);
        writer.WriteGeneratorPicture(generators);
        writer.WriteLayers();
        return writer.text.ToString();
    }

    private void WriteNames()
    {
        WriteText("level", level.name);
        WriteText("next", level.nextLevelName);
        WriteText("previous", level.prevLevelName);
        WriteText("description", level.description);
        WriteText("notes", level.notes);
        WriteText("tags", level.tags);
        WriteIf(level.versionIndex != 0, $"version: {level.versionIndex}");
        WriteIf(level.lockLevelForEditing, "locked: yes");
    }

    private void WriteGoals()
    {
        WriteIf(level.difficulty != Match3StagesDB.Stage.Difficulty.Normal, $"difficulty: {level.difficulty}");
        Write($"moves: {level.goals.movesCount}");
        foreach (GoalConfig goal in level.goals.goals)
        {
            string color = Match3Goals.ChipTypeDef.HasColor(goal.chipType) ? $" {goal.itemColor}" : "";
            string count = goal.isCollectAllPresentAtStart ? "all" : goal.collectCount.ToString(Invariant);
            Write($"goal: {goal.chipType}{color} {count}");
        }
    }

    private void WritePieces()
    {
        Write($"colors: {level.numChips}");
        foreach (ChipSetting setting in level.generationSettings.chipSettings)
        {
            Write($"piece: {Text(setting)}");
        }

        foreach (GeneratorSlotSettings table in level.generatorSlotSettings)
        {
            string ice = table.hasIce ? string.Create(Invariant, $" ice {table.iceLevel}") : "";
            string pieces = string.Concat(table.chipSettings.Select(s => " " + Text(s)));
            Write($"table: {table.weight}{ice}{pieces}");
        }

        foreach (GeneratorSetup setup in level.generatorSetups.Where(static setup => setup.chips.Count > 0))
        {
            string colors = string.Concat(setup.chips.Select(c => LevelSymbols.ColorSymbol(c.itemColor)));
            Write($"drops: {Text(setup.position)} {colors}");
        }
    }

    private void WriteRules()
    {
        bool isHintSpecial =
            level.suggestMoveType != SuggestMoveType.Normal
            || level.suggestMoveSetting != ShowPotentialMatchSetting.ShowFast;
        WriteIf(isHintSpecial, $"hint: {level.suggestMoveType} {level.suggestMoveSetting}");
        WriteIf(level.isPowerupPlacementSuspended, "boosters: no");

        string yes = level.isPreventingGeneratorChipMatching ? " yes" : "";
        string chance = level.useChanceToNotPreventChipMatching
            ? string.Create(Invariant, $" chance {level.chanceToNotPreventChipMatching}")
            : "";
        bool isPreventingMatches = level.isPreventingGeneratorChipMatching || level.useChanceToNotPreventChipMatching;
        WriteIf(isPreventingMatches, $"prevent-matches:{yes}{chance}");

        foreach (LevelDefinition.TutorialMatch match in level.tutorialMatches)
        {
            string off = match.isEnabled ? "" : "off ";
            string positions = string.Concat(match.matchingSlots.Select(static position => " " + Text(position)));
            string matching = match.matchingSlots.Count > 0 ? " matching" + positions : "";
            Write($"tutorial: {off}{Text(match.slotToSwipe)} to {Text(match.exchangeSlot)}{matching}");
        }
    }

    private void WriteElements()
    {
        foreach (LevelDefinition.BurriedElement element in level.burriedElements.elements)
        {
            Write($"buried: {Text(element.position)} {element.size.x}x{element.size.y} {element.orientation}");
        }

        foreach (LevelDefinition.MonsterElement monster in level.monsterElements.elements)
        {
            string size = string.Create(Invariant, $"{monster.size.x}x{monster.size.y}");
            Write($"monster: {Text(monster.position)} {size} {monster.itemColor} {monster.numberToCollect}");
        }

        foreach (ExtraFallingElements.ExtraFallingElement element in level.extraFallingElements.fallingElementsList)
        {
            Write($"falling: {element.minMovesBeforeActive} {element.minCreatedChipsBeforeReactivate}");
        }
    }

    /// <summary>Writes each kind of generator with a symbol of its own; 'x' is the plain one.</summary>
    private List<Generator> WriteGenerators()
    {
        List<Generator> generators =
        [
            (LevelLayer.Nothing, new LevelDefinition.GeneratorSettings()),
            ('x', new LevelDefinition.GeneratorSettings { isGeneratorOn = true }),
        ];
        char nextSymbol = 'a';
        foreach (LevelDefinition.SlotDefinition slot in level.slots)
        {
            LevelDefinition.GeneratorSettings settings = slot.generatorSettings;
            if (generators.Exists(g => IsEqual(g.Settings, settings)))
            {
                continue;
            }

            generators.Add((nextSymbol, settings));
            Write($"generator: {nextSymbol}{Text(settings)}");
            nextSymbol++;
        }

        return generators;
    }

    private void WriteGeneratorPicture(List<Generator> generators)
    {
        char Symbol(LevelDefinition.SlotDefinition slot) =>
            generators.Find(generator => IsEqual(generator.Settings, slot.generatorSettings)).Symbol;

        // Without this picture, a level has the default generators.
        if (!level.IsDroppingFromTop())
        {
            WritePicture("generator", Symbol);
        }
    }

    private void WriteLayers()
    {
        foreach (LevelLayer layer in LevelLayer.All)
        {
            char Symbol(LevelDefinition.SlotDefinition slot) =>
                slot.slotType == SlotType.Empty ? LevelLayer.NoCell : layer.Symbol(slot);

            bool isUsed = level.slots.Exists(slot => Symbol(slot) is not (LevelLayer.NoCell or LevelLayer.Nothing));
            if (isUsed)
            {
                WritePicture(layer.Name, Symbol);
            }
        }
    }

    private void WritePicture(string title, Func<LevelDefinition.SlotDefinition, char> symbol)
    {
        Write($"\n{title}:");
        for (int y = level.size.height - 1; y >= 0; y--)
        {
            for (int x = 0; x < level.size.width; x++)
            {
                text.Append(symbol(level.GetSlot(new IntVector2(x, y))!));
            }

            text.Append('\n');
        }
    }

    private static CultureInfo Invariant => CultureInfo.InvariantCulture;

    private static string Text(IntVector2 position) => string.Create(Invariant, $"{position.x},{position.y}");

    private static string Text(ChipSetting setting) =>
        string.Create(Invariant, $"{setting.chipType} {setting.itemColor} {setting.weight}");

    private static string Text(LevelDefinition.GeneratorSettings settings)
    {
        string off = settings.isGeneratorOn ? "" : " off";
        string bunnies = settings.generateOnlyBunnies ? " bunnies" : "";
        string falling = TextUnlessDefault("falling", settings.maxFallingElementsToGenerate, defaultValue: 0);
        string tag = TextUnlessDefault("tag", settings.chipTag, defaultValue: 0);
        string table = TextUnlessDefault("table", settings.slotGeneratorSetupIndex, defaultValue: -1);
        return off + bunnies + falling + tag + table;
    }

    private static string TextUnlessDefault(string name, int value, int defaultValue) =>
        value == defaultValue ? "" : string.Create(Invariant, $" {name} {value}");

    private static bool IsEqual(LevelDefinition.GeneratorSettings a, LevelDefinition.GeneratorSettings b) =>
        Text(a) == Text(b);

    private void WriteText(string key, string? value) => WriteIf(!string.IsNullOrEmpty(value), $"{key}: {value}");

    private void WriteIf(bool condition, string line)
    {
        if (condition)
        {
            Write(line);
        }
    }

    private void Write(string line) => text.Append(line).Append('\n');
}
