using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>
/// Everything about the board game that can be tuned. Readers never write to it; the numbers stand in the asset.
/// </summary>
public sealed partial class Match3Settings
{
    private const string UsualName = "VxMatch3.Match3Settings";

    private static readonly HostSlot<Holder> OfHost = new(() => new Holder());

    public int selectedColorSettings { get; set; }
    public List<ChipColorSettings> colorSettings { get; set; } = [];
    public List<MonsterColorSettings> monsterColorSettings { get; set; } = [];
    public List<ChipDisplaySettings> chipDisplays { get; set; } = [];

    /// <summary>Most moves that population plants on a fresh board.</summary>
    public int maxPotentialMatchesAtStart { get; set; } = 8;

    /// <summary>Seconds between the powerups that come with bought moves.</summary>
    public float boosterPlaceDelay { get; set; } = 0.25f;

    /// <summary>Jump ramps scroll by so many lengths of their texture a second.</summary>
    public float exitScrollSpeed { get; set; } = 0.5f;
    public GeneralSettings generalSettings { get; set; } = new();
    public GravitySettings gravitySettings { get; set; } = new();
    public PipeSettings pipeSettings { get; set; } = new();

    public ChipJumpBehaviour.Settings chipJumpSettings { get; set; } = new();
    public ChipJumpBehaviour.Settings horizontalRocketJumpSettings { get; set; } = new();
    public ChipJumpBehaviour.Settings verticalRocketJumpSettings { get; set; } = new();
    public ChipJumpBehaviour.Settings bombJumpSettings { get; set; } = new();
    public ChipJumpBehaviour.Settings discoBallJumpSettings { get; set; } = new();
    public ChipJumpBehaviour.Settings seekingMissleJumpSettings { get; set; } = new();

    /// <summary>The asset in force; an experiment may name another one while the game runs.</summary>
    public static Match3Settings instance
    {
        get
        {
            Holder holder = OfHost.Value!;
            return NeedsToLoadSingleton ? holder.Load(FilenameToLoad) : holder.Asset!;
        }
    }

    public static string FilenameToLoad =>
        string.IsNullOrWhiteSpace(VxTest.settingsDBName) ? UsualName : VxTest.settingsDBName;

    public static bool NeedsToLoadSingleton => OfHost.Value!.LoadedName != FilenameToLoad;

    public ChipColorSettings? GetColorSettings() =>
        (uint)selectedColorSettings < (uint)colorSettings.Count ? colorSettings[selectedColorSettings] : null;

    public ChipChange? GetChipChange(ItemColor itemColor) => GetColorSettings()?.GetChipChange(itemColor);

    public MonsterColorSettings? GeMonsterColorSettings(ItemColor itemColor) =>
        monsterColorSettings.Find(settings => settings.itemColor == itemColor);

    /// <summary>The icon of a piece; only plain pieces and monster pieces have one for each colour.</summary>
    public ChipDisplaySettings? GetChipDisplaySettings(ChipType chipType, ItemColor itemColor)
    {
        bool hasColors = chipType is ChipType.Chip or ChipType.MonsterChip;
        return chipDisplays.Find(display =>
            display.chipType == chipType && (!hasColors || display.itemColor == itemColor)
        );
    }

    /// <summary>What a goal is told by. Monsters of all colours are one goal, and have one picture.</summary>
    public Sprite? PictureOfGoal(ChipType chipType, ItemColor itemColor)
    {
        Sprite? picture = GetChipDisplaySettings(chipType, itemColor)?.displaySprite;
        if (picture is null)
        {
            Host.Current.Log.Warning($"No picture tells the goal {chipType}");
        }

        return picture;
    }

    /// <summary>The settings that one host has loaded, and by which name.</summary>
    private sealed class Holder
    {
        public Match3Settings? Asset { get; private set; }

        public string? LoadedName { get; private set; }

        /// <summary>An unknown name must not stop the game: the usual settings, or the bare defaults, stand in.</summary>
        public Match3Settings Load(string name)
        {
            Log log = Host.Current.Log;
            log.Info($"Loading singleton from {name}");
            LoadedName = name;
            Asset =
                Host.Current.Assets.Load<Match3Settings>(name)
                ?? Host.Current.Assets.Load<Match3Settings>(UsualName)
                ?? new Match3Settings();
            Asset.gravitySettings.EnsurePiecesMove(log);
            return Asset;
        }
    }
}
