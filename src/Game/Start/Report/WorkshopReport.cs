using System.Numerics;
using System.Text.Json;
using Corvella.Cars;
using Corvella.Engine;
using Corvella.Screens;
using VxMatch3;

namespace Corvella;

/// <summary>Tells tests what the player has to do next in the workshop, and where.</summary>
/// <param name="WaitsFor">"talk", "drag", "nut", "spray", "choice" or "play"; empty during an animation.</param>
/// <param name="IsHeld">Whether the player holds the token, the drill or the can.</param>
/// <param name="From">Where the token or the can is, in pixels from the window's lower left corner.</param>
/// <param name="To">Where the token must be dragged.</param>
public readonly record struct WorkshopReport(
    string WaitsFor,
    bool IsHeld = false,
    Vector2 From = default,
    Vector2 To = default
)
{
    /// <summary>Null unless the workshop is the current screen and its car is loaded.</summary>
    public static WorkshopReport? Now =>
        NavigationManager.instance?.CurrentScreen?.Get<AssembleCarScreen>() is { scene: not null } screen
            ? Of(screen)
            : null;

    public void Write(Utf8JsonWriter json)
    {
        json.WriteStartObject("workshop");
        json.WriteString("waitsFor", WaitsFor);
        json.WriteBoolean("isHeld", IsHeld);
        json.WritePropertyName("from");
        ScreenReport.WritePosition(json, From.AsVector3());
        json.WritePropertyName("to");
        ScreenReport.WritePosition(json, To.AsVector3());
        json.WriteEndObject();
    }

    private static WorkshopReport Of(AssembleCarScreen screen) =>
        screen switch
        {
            { screwdriverTool: { IsRunning: true } drill } => new("nut", IsHeld: drill.isPressed),
            { scene.camera.IsBlending: true } => new(WaitsFor: ""),
            _ when TalkingDialog.instance!.isActive => new("talk"),
            { confirmPurchase: { IsRunning: true } drag } => new(
                "drag",
                IsHeld: drag.dragButton.dragging,
                From: PixelOf(drag.dragSourceRectTransform),
                To: PixelOf(drag.dragTarget.Object)
            ),
            { sprayTool: { IsRunning: true, sprayTool: var can } } => new(
                "spray",
                IsHeld: can.dragState.isDragging,
                From: PixelOf(can.Object.GetInChildren<Image>()!.Object)
            ),
            { variationPanel.IsRunning: true } => new("choice"),
            _ => new(screen.isInFreePlay ? "play" : ""),
        };

    private static Vector2 PixelOf(SceneObject widget) =>
        NavigationManager.instance!.GetCamera()!.WorldToScreen(widget.WorldPosition).AsVector2();
}
