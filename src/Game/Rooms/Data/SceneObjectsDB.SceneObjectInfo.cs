using Corvella.Persistence;

namespace Corvella.Rooms;

public sealed partial class SceneObjectsDB
{
    /// <summary>What an item of a room costs, when it can be bought, and what is said about it.</summary>
    public sealed class SceneObjectInfo
    {
        public string? displayName { get; init; }

        /// <summary>Items of the same room that must be owned first.</summary>
        public List<string> backwardDependencies { get; init; } = [];

        public SingleCurrencyPrice price { get; init; } = new(1, CurrencyType.diamonds);

        /// <summary>Its purchase opens by itself, and a hand shows the drag.</summary>
        public bool autoSelect { get; set; }

        public List<SpokenLine> toSayAfterOpen { get; init; } = [];

        /// <summary>From 1 on, a group opens when the one before it is complete.</summary>
        public int groupIndex { get; init; } = -1;

        /// <summary>Its outline is drawn on it, as on a floor, and not under it.</summary>
        public bool isMarkersAbove { get; init; }

        /// <summary>Which layer stands for a look that has no thumbnail.</summary>
        public string? thumbnailNamePrefix { get; init; }

        /// <summary>Which token the player drags to buy it.</summary>
        public string? iconSpriteName { get; init; }

        public string? animationSettingsName { get; init; }

        public bool isVisualObjectOverriden { get; init; }

        public DecoratingSceneConfig.VisualObjectOverride objectOverride { get; init; } = new();
    }
}
