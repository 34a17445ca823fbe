using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>Waits at a nut for the player to hold a finger on the screen, and tells of every step in which one is held.</summary>
public sealed class ScrewdriverTool : Component
{
    private readonly UiBox atNut = UiBox.Middle(0, 0);
    private readonly WorkHint hint = new();
    private InitArguments? initArguments;
    private DrillModel? drillModel_;

    public bool isPressed => initArguments is { screen.inputHandler.IsAnyDown: true };

    public static ScrewdriverTool Create()
    {
        ScrewdriverTool tool = new();

        // Until the real one is at work, a picture of the drill nudges towards the nut with its tip.
        SceneObject picture = Looks.Icon("ui/drill", UiBox.Middle(320, 320, right: 160, up: -60));
        SceneObject nudge = Ui.Node("Nudge", UiBox.Fill(), picture);
        nudge.Add(
            new Animator
            {
                States =
                [
                    new("Nudge", 0.9f, t => nudge.LocalPosition = new(0.3f * Curve.Bump.Evaluate(t), 0, 0))
                    {
                        Loops = true,
                    },
                ],
            }
        );
        _ = Ui.Node("Drill", UiBox.Fill(), tool, tool.hint.Object, Ui.Node("Nut", tool.atNut, nudge));
        return tool;
    }

    /// <summary>A finger that is down already counts only once it has been lifted: each nut is a deed of its own.</summary>
    public void Init(InitArguments arguments)
    {
        initArguments = arguments;
        arguments.screen.inputHandler.Clear();
        hint.Show(arguments.hint);
        VxUtil.Show(this);
        VxUtil.Hide(drillModel_);
    }

    /// <summary>The finger that ended the work is no click on what comes next.</summary>
    public void Hide()
    {
        initArguments?.screen.inputHandler.Clear();
        initArguments?.screen.sounds.Hold(WorkshopSound.Drill, false);
        initArguments = null;
        VxUtil.Hide(this);
        VxUtil.Hide(drillModel_);
    }

    /// <summary>One drill serves for as long as its scene does.</summary>
    public DrillModel GetDrillModel(CarScene carScene) =>
        drillModel_.IsAlive()
            ? drillModel_
            : drillModel_ = carScene.CreateFromTemplate<DrillModel>(carScene.drillTemplate)!;

    protected override void Update()
    {
        initArguments?.screen.sounds.Hold(WorkshopSound.Drill, isPressed);
        if (isPressed)
        {
            initArguments!.onPress(new PressArguments(isPressed: true));
        }
    }

    protected override void LateUpdate()
    {
        if (initArguments is { screen: var screen, nut: var nut })
        {
            atNut.AnchoredPosition = screen.TransformWorldCarPointToLocalUIPosition(nut.headTransfrom.WorldPosition);
            atNut.Object.LocalScale = new(SideOfDrill(screen, nut), 1, 1);
            VxUtil.SetActive(atNut, !isPressed);
        }
    }

    /// <summary>Where the real drill will come from; at a nut that stands upright, the side that has room.</summary>
    private float SideOfDrill(AssembleCarScreen screen, CarNut nut)
    {
        Vector2 head = atNut.AnchoredPosition;
        Vector2 outwards = head - screen.TransformWorldCarPointToLocalUIPosition(nut.tailTransfrom.WorldPosition);
        bool isUpright = outwards.Y > 2 * Math.Abs(outwards.X);
        return (isUpright ? head.X > 200 : outwards.X < 0) ? -1 : 1;
    }

    /// <summary>The nut to drill, and what the player is told about it.</summary>
    /// <param name="screen">Whose fingers count.</param>
    /// <param name="nut">What the tool points at.</param>
    /// <param name="hint">What the player is asked to do.</param>
    /// <param name="onPress">Called in each step in which a finger is down.</param>
    public sealed record InitArguments(
        AssembleCarScreen screen,
        CarNut nut,
        string hint,
        Action<PressArguments> onPress
    );

    /// <summary>One step of holding.</summary>
    public readonly record struct PressArguments(bool isPressed);
}
