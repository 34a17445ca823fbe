using Corvella.Persistence;
using Corvella.Rooms;

namespace Corvella.Framework;

public sealed partial class Analytics
{
    /// <summary>The player has bought an item of a room.</summary>
    public sealed class RoomItemBoughtEvent : EventBase
    {
        public SingleCurrencyPrice? price;
        public DecorateRoomScreen? screen;
        public GraphicsSceneConfig.VisualObject? visualObject;
        public GraphicsSceneConfig.Variation? variation;

        /// <summary>The number of owned items in this room, including the new one.</summary>
        public int numberOfItemsOwned;
    }

    /// <summary>The player has chosen another variation of an owned item.</summary>
    public sealed class RoomItemChangedEvent : EventBase
    {
        public DecorateRoomScreen? screen;
        public GraphicsSceneConfig.VisualObject? visualObject;
        public GraphicsSceneConfig.Variation? variation;
    }
}
