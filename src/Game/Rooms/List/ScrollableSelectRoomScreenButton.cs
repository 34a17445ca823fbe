using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>The card of a room, with a picture of the finished room.</summary>
public sealed class ScrollableSelectRoomScreenButton : PlaceCard
{
    protected override string OpenWord => "Decorate";

    protected override bool OpensLocked => ConfigBase.instance.debug;

    public static SceneObject Create()
    {
        ScrollableSelectRoomScreenButton card = new();
        return card.Compose(Ui.Node("Room", UiBox.Fill(), card.mainImage));
    }
}
