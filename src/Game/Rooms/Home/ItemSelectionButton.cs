using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Covers the whole room, and reports each press to the home.</summary>
public sealed class ItemSelectionButton(DecorateRoomScreen roomScreen) : PointerTarget
{
    protected override void OnPointerDown(PointerEvent pointer) =>
        roomScreen.ButtonCallback_OnSceneClick(pointer.WorldPosition);
}
