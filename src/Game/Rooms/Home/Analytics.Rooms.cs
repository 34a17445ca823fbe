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

        /// <summary>In this room, with the new one.</summary>
        public int numberOfItemsOwned;
    }

    /// <summary>An item was left in another look than it had when its looks were opened.</summary>
    public sealed class RoomItemChangedEvent : EventBase
    {
        public DecorateRoomScreen? screen;
        public GraphicsSceneConfig.VisualObject? visualObject;
        public GraphicsSceneConfig.Variation? variation;
    }
}
