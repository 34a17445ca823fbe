using System.Numerics;
using System.Text.Json;
using Corvella.Cars;
using Corvella.Engine;
using Corvella.Screens;
using VxMatch3;

namespace Corvella;

/// <summary>What the workshop waits for, and where a player would take hold to do it.</summary>
/// <param name="WaitsFor">"talk", "drag", "nut", "spray", "choice" or "play"; empty while it moves by itself.</param>
/// <param name="IsHeld">The token, the drill or the can is in the player's hand.</param>
/// <param name="From">The token or the can, in pixels from the window's lower left.</param>
/// <param name="To">The ring.</param>
public readonly record struct WorkshopReport(
    string WaitsFor,
    bool IsHeld = false,
    Vector2 From = default,
    Vector2 To = default
)
{
    /// <summary>None unless the workshop is in front with a car in it.</summary>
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
        ScreenReport.WritePlace(json, From.AsVector3());
        json.WritePropertyName("to");
        ScreenReport.WritePlace(json, To.AsVector3());
        json.WriteEndObject();
    }

    private static WorkshopReport Of(AssembleCarScreen screen) =>
        screen switch
        {
            { screwdriverTool: { IsRunning: true } drill } => new("nut", drill.isPressed),
            { scene.camera.IsBlending: true } => new(""),
            _ when TalkingDialog.instance!.isActive => new("talk"),
            { confirmPurchase: { IsRunning: true } drag } => new(
                "drag",
                drag.dragButton.dragging,
                PixelOf(drag.dragSourceRectTransform),
                PixelOf(drag.dragTarget.Object)
            ),
            { sprayTool: { IsRunning: true, sprayTool: var can } } => new(
                "spray",
                can.dragState.isDragging,
                PixelOf(can.Object.GetInChildren<Image>()!.Object)
            ),
            { variationPanel.IsRunning: true } => new("choice"),
            _ => new(screen.isInFreePlay ? "play" : ""),
        };

    private static Vector2 PixelOf(SceneObject widget) =>
        NavigationManager.instance!.GetCamera()!.WorldToScreen(widget.WorldPosition).AsVector2();
}
