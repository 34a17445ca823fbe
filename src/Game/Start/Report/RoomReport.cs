using System.Text.Json;
using Corvella.Engine;
using Corvella.Rooms;
using VxMatch3;

namespace Corvella;

/// <summary>
/// Reports which room is shown. During a purchase, also reports where the star is and where the player must drag it.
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
            Camera camera = screens.GetCamera()!;
            json.WriteStartObject("purchase");
            json.WritePropertyName("from");
            ScreenReport.WritePosition(json, camera.WorldToScreen(panel.dragSourceRectTransform.WorldPosition));
            json.WritePropertyName("to");
            ScreenReport.WritePosition(json, camera.WorldToScreen(panel.dragTarget.Object.WorldPosition));
            json.WriteEndObject();
        }
    }
}
