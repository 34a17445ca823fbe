using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Covers the whole room, and tells the home where the player presses.</summary>
public sealed class ItemSelectionButton(DecorateRoomScreen roomScreen) : PointerTarget
{
    protected override void OnPointerDown(PointerEvent pointer) =>
        roomScreen.ButtonCallback_OnSceneClick(pointer.WorldPosition);
}
