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

        /// <summary>Whether the panel that buys the item opens by itself. A hand then shows how to drag.</summary>
        public bool autoSelect { get; set; }

        public List<SpokenLine> toSayAfterOpen { get; init; } = [];

        /// <summary>The index of the item's group, or -1. Each group opens when the previous one is complete.</summary>
        public int groupIndex { get; init; } = -1;

        /// <summary>Whether the outline is drawn on the item, as on a floor, and not under it.</summary>
        public bool isMarkersAbove { get; init; }

        /// <summary>The start of a layer's name. This layer is the picture of a look without a thumbnail.</summary>
        public string? thumbnailNamePrefix { get; init; }

        /// <summary>The name of the token that the player drags to buy the item.</summary>
        public string? iconSpriteName { get; init; }

        public string? animationSettingsName { get; init; }

        public bool isVisualObjectOverriden { get; init; }

        public DecoratingSceneConfig.VisualObjectOverride objectOverride { get; init; } = new();
    }
}
