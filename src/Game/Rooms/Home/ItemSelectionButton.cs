using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Lies over the whole room, and tells the home where it was pressed.</summary>
public sealed class ItemSelectionButton(DecorateRoomScreen roomScreen) : PointerTarget
{
    protected override void OnPointerDown(PointerEvent pointer) =>
        roomScreen.ButtonCallback_OnSceneClick(pointer.WorldPosition);
}
