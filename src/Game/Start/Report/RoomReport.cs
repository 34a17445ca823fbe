using System.Text.Json;
using Corvella.Rooms;
using VxMatch3;

namespace Corvella;

/// <summary>Tells which room is shown, and from where to where the star of a purchase is to be dragged.</summary>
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
