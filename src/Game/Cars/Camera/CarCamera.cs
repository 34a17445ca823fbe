using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>
/// The eye that circles the car: a finger turns it, a flick lets it coast, and it glides from one named view to the
/// next. Angles are degrees.
/// </summary>
public sealed partial class CarCamera : Component
{
    private readonly FrameRoutine animation = new();

    /// <summary>What it looks at and from how far; between two views while it glides.</summary>
    private Framing framing;

    public required Camera camera { get; init; }

    /// <summary>For whoever frames a view: the camera stays at the view's own angles.</summary>
    public bool useSettingsStartAngles { get; set; }

    public CameraSetups? cameraSetups { get; init; }

    /// <summary>The view of the whole car.</summary>
    public Settings settings { get; init; } = new();

    public Settings? usedSettings { get; private set; }

    public State state { get; private set; }

    public bool IsBlending => animation.IsRunning;

    public Vector3 cameraForward => camera.Forward;

    public Vector3 cameraPosition => camera.Object.WorldPosition;

    private static BlendSettings blendSettings => CarsDB.instance.blendSettings;

    public void Init(InputHandler? inputHandler)
    {
        this.inputHandler = inputHandler;
        JumpTo(settings);
    }

    /// <summary>Takes a view at once, at its own angles.</summary>
    public void JumpTo(Settings view)
    {
        animation.Stop();
        (usedSettings, state) = (view, view.StartAngles);
        UpdateCameraPosition();
    }

    public Settings? GetCarCamera(string name) => cameraSetups?.GetCarCamera(name);

    public void AnimateIntoSettings(Settings newSettings) =>
        AnimateIntoSettings(new AnimateIntoSettingsArguments(newSettings, newSettings.changeAnglesAtStart));

    public void AnimateIntoSettings(AnimateIntoSettingsArguments arguments)
    {
        // A finger that is down when the glide ends starts anew from where it is then.
        inputState = default;
        animation.StartNow(Routine.Of(DoAnimateIntoSettings(arguments)));
    }

    /// <summary>Back to the whole car, from the side that the player is on.</summary>
    public void SetStandardSettings()
    {
        // A glide that goes nowhere would only keep the player's finger waiting.
        if (IsBlending || usedSettings != settings)
        {
            AnimateIntoSettings(new AnimateIntoSettingsArguments(settings, updateAngle: false));
        }
    }

    /// <summary>Turns as if the car were dragged by so many pixels.</summary>
    public void Move(Vector2 distance)
    {
        if (usedSettings is not { } view)
        {
            return;
        }

        state = new State(
            state.horizontalAngle + (LeftHanded.Sideways(distance).X * view.horizontalAngleSpeed),
            view.verticalAngleRange.Clamp(state.verticalAngle - (distance.Y * view.verticalAngleSpeed))
        );
        UpdateCameraPosition();
    }

    public Vector3 WorldToScreenPoint(Vector3 point) => camera.WorldToScreen(point);

    public Ray ScreenPointToRay(Vector2 screenPoint) => camera.ScreenRay(screenPoint);

    public Vector2 ScreenToViewPortPoint(Vector2 screenPoint) => screenPoint / camera.PixelRect.Size;

    /// <summary>Lets a camera look at a point from a side, in the light that all pictures of the game have.</summary>
    internal static void Aim(Camera camera, Vector3 center, float distance, State angles)
    {
        Quaternion rotation = LeftHanded.Euler(new Vector3(angles.verticalAngle, angles.horizontalAngle, 0));
        camera.Object.WorldPosition = center + Vector3.Transform(new Vector3(0, 0, distance), rotation);
        camera.LookAt(center);

        // It comes from the viewer's upper left on every side of the car.
        Vector3 ahead = Vector3.Normalize(camera.Forward with { Y = 0 });
        camera.Sun = Vector3.UnitY - (0.6f * (ahead + Vector3.Cross(ahead, Vector3.UnitY)));
    }

    protected override void Update()
    {
        if (NavigationManager.instance is not { IsChanging: true })
        {
            UpdateLift();
            animation.Step();
        }

        if (animation.IsRunning)
        {
            return;
        }

        UpdateInputHandler();
        if (useSettingsStartAngles && Host.Current.IsForDeveloper && usedSettings is not null)
        {
            state = usedSettings.StartAngles;
        }

        // Also at rest: the window may have got another shape.
        UpdateCameraPosition();
    }

    /// <summary>From one angle to another by the shorter way round.</summary>
    private static float TurnTowards(float from, float to, float share) =>
        from + (share * float.Ieee754Remainder(to - from, 360));

    private IEnumerator DoAnimateIntoSettings(AnimateIntoSettingsArguments arguments)
    {
        // From where it is, so that a glide which interrupts another doesn't jump.
        (Framing from, Framing to) = (framing, FramingOf(arguments.newSettings));
        (State fromAngles, State toAngles) = (state, arguments.updateAngle ? arguments.newSettings.StartAngles : state);
        yield return Tween.Over(blendSettings.blendDuration, Glide);

        state = blendSettings.blendDuration > 0 ? state : toAngles;
        usedSettings = arguments.newSettings;
        UpdateCameraPosition();

        void Glide(float t)
        {
            float share = Math.Clamp(blendSettings.blendCurve.At(t), 0, 1);
            state = new State(
                TurnTowards(fromAngles.horizontalAngle, toAngles.horizontalAngle, share),
                TurnTowards(fromAngles.verticalAngle, toAngles.verticalAngle, share)
            );
            Place(Framing.Lerp(from, to, share));
        }
    }

    private Framing FramingOf(Settings view) => new(view.RotationCenter(Object), view.cameraDistance, view.fov);

    private void UpdateCameraPosition()
    {
        if (usedSettings is not null)
        {
            Place(FramingOf(usedSettings));
        }
    }

    private void Place(Framing next)
    {
        framing = next;
        Aim(camera, next.Center, next.Distance, state);
        FitIntoWindow(next.Fov);
    }

    /// <summary>From which side and how high the car is seen.</summary>
    public readonly record struct State(float horizontalAngle, float verticalAngle);

    /// <summary>A glide of the camera.</summary>
    /// <param name="newSettings">The view to glide into.</param>
    /// <param name="updateAngle">Also goes round to the view's own side.</param>
    public readonly record struct AnimateIntoSettingsArguments(Settings newSettings, bool updateAngle);

    /// <summary>What the camera looks at, from how far and how widely.</summary>
    private readonly record struct Framing(Vector3 Center, float Distance, float Fov)
    {
        public static Framing Lerp(Framing from, Framing to, float t) =>
            new(
                Vector3.Lerp(from.Center, to.Center, t),
                float.Lerp(from.Distance, to.Distance, t),
                float.Lerp(from.Fov, to.Fov, t)
            );
    }
}
