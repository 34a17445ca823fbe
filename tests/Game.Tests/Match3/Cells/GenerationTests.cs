using VxMatch3;
using Lock = VxMatch3.Lock;

namespace Corvella.Game.Tests.Match3.Cells;

/// <summary>The pieces that generators make.</summary>
public class GenerationTests : BoardFixture
{
    private Chip? lastGenerated;

    [Fact]
    public void A_generators_script_gives_the_first_colours_and_waits_while_the_generator_is_locked()
    {
        Lay("x");
        game.board.availableColors.Add(ItemColor.Gray);
        At(0, 0).generatorSetup = Script(ItemColor.Blue, ItemColor.Green);
        Lock hold = new() { isChipGeneratorSuspended = true };

        List<ItemColor?> colors = new() { Generate() };
        hold.LockSlot(At(0, 0));
        colors.Add(Generate());
        hold.UnlockAll();
        colors.AddRange([Generate(), Generate()]);

        Assert.Equal([ItemColor.Blue, null, ItemColor.Green, ItemColor.Gray], colors);
    }

    [Theory]
    [InlineData(true, ItemColor.Red, ItemColor.Unknown, ItemColor.Unknown, false)]
    [InlineData(false, ItemColor.Red, ItemColor.Unknown, ItemColor.Unknown, true)]
    [InlineData(false, ItemColor.Red, ItemColor.Red, ItemColor.Unknown, false)]
    [InlineData(false, ItemColor.Red, ItemColor.Unknown, ItemColor.Red, false)]
    public void A_generated_piece_doesnt_match_its_neighbours(
        bool isStrict,
        ItemColor left,
        ItemColor secondLeft,
        ItemColor right,
        bool isRedPossible
    )
    {
        Lay("..x.");
        game.level.isPreventingGeneratorChipMatching = isStrict;
        game.settings.generalSettings.preventAutomatchesIfPossible = true;
        game.board.availableColors.AddRange([ItemColor.Red, ItemColor.Blue]);
        Put(At(1, 0), left);
        Put(At(0, 0), secondLeft);
        Put(At(3, 0), right);

        HashSet<ItemColor?> colors = Enumerable.Range(0, 50).Select(_ => Generate(2)).ToHashSet();

        Assert.Equal(isRedPossible, colors.Contains(ItemColor.Red));
        Assert.Contains(ItemColor.Blue, colors);
    }

    [Fact]
    public void A_generator_table_with_only_a_missile_makes_coloured_pieces_instead()
    {
        Lay("x");
        game.board.availableColors.Add(ItemColor.Green);
        game.board.generationSettings.chipSettings.Add(
            new()
            {
                chipType = ChipType.SeekingMissle,
                itemColor = ItemColor.Unknown,
                weight = 1,
            }
        );
        Assert.Equal(ItemColor.Green, Generate());
        Assert.Equal(ChipType.Chip, lastGenerated!.chipType);
    }

    [Fact]
    public void A_generator_can_have_its_own_table_of_frozen_pieces_or_make_only_bunnies()
    {
        Lay("x");
        Slot generator = At(0, 0);
        generator.generatorSlotSettings = new()
        {
            weight = 100,
            hasIce = true,
            iceLevel = 2,
            chipSettings =
            {
                new()
                {
                    chipType = ChipType.Chip,
                    itemColor = ItemColor.Brown,
                    weight = 1,
                },
            },
        };
        generator.GenerateChip();
        Assert.Equal((ItemColor.Brown, 2), (generator.chip!.itemColor, generator.totalBlockerLevel));

        generator.chip.RemoveFromGame();
        generator.generatorSettings = new() { generateOnlyBunnies = true };
        Generate();
        Assert.Equal(ChipType.BunnyChip, lastGenerated!.chipType);
    }

    [Fact]
    public void Extra_gingerbread_men_replace_rescued_ones_by_their_schedule()
    {
        Lay("x");
        Slot generator = At(0, 0);
        ExtraFallingChips extra = game.extraFallingChips;
        Chip rescued = new() { chipTag = 1 };
        extra.Init(
            new ExtraFallingElements
            {
                fallingElementsList =
                {
                    new() { minMovesBeforeActive = 5 },
                    new(),
                },
            }
        );
        generator.generatorSettings = new() { chipTag = 1, maxFallingElementsToGenerate = 2 };

        Assert.False(extra.ShouldGenerateExtraFallingChip(generator));
        extra.OnFallingElementPickup(new Chip { chipTag = 2 });
        extra.OnFallingElementPickup(rescued);
        Assert.False(extra.ShouldGenerateExtraFallingChip(generator));
        game.board.userMovesCount = 5;
        Generate();
        Assert.Equal((ChipType.FallingGingerbreadMan, 1), (lastGenerated!.chipType, lastGenerated.chipTag));

        Assert.False(extra.ShouldGenerateExtraFallingChip(generator));
        extra.OnFallingElementPickup(rescued);
        Assert.True(extra.ShouldGenerateExtraFallingChip(generator));
        extra.setup!.fallingElementsList[1].minCreatedChipsBeforeReactivate = 3;
        Assert.False(extra.ShouldGenerateExtraFallingChip(generator));
        generator.createdChips += 2; // The extra man was the first of the three.
        Assert.True(extra.ShouldGenerateExtraFallingChip(generator));
    }

    /// <summary>Generates a piece, removes it at once, and returns its colour; null if there was none.</summary>
    private ItemColor? Generate(int x = 0)
    {
        At(x, 0).GenerateChip();
        lastGenerated = At(x, 0).chip;
        lastGenerated?.RemoveFromGame();
        return lastGenerated?.itemColor;
    }

    private static GeneratorSetup Script(params ItemColor[] colors) =>
        new() { chips = colors.Select(c => new GeneratorSetup.GeneratorChipSetup { itemColor = c }).ToList() };
}
