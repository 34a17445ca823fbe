using System.Text.Json;
using Corvella.Rooms;
using VxMatch3;

namespace Corvella;

/// <summary>
/// Reports which room is shown and, during a purchase, where the star is and where it must be dragged.
/// </summary>
internal static class RoomReport
{
    public static void Write(Utf8JsonWriter json)
    {
        NavigationManager? screens = NavigationManager.instance;
        if (screens?.GetObject<DecorateRoomScreen>() is not { scene.IsRunning: true } home)
        {
            return;
        }

        json.WriteString("room", home.scene.roomName);
        if (home.confirmPurchasePanel is { IsRunning: true, IsOpening: false } panel)
        {
            json.WriteStartObject("purchase");
            json.WritePropertyName("from");
            ScreenReport.WritePlace(
                json,
                screens.GetCamera()!.WorldToScreen(panel.dragSourceRectTransform.WorldPosition)
            );
            json.WritePropertyName("to");
            ScreenReport.WritePlace(json, screens.GetCamera()!.WorldToScreen(panel.dragTarget.Object.WorldPosition));
            json.WriteEndObject();
        }
    }
}
