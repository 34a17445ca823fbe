using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>A room's card, with a picture of what it may become.</summary>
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
