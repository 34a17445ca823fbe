using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>Where the room stands in the window: fitted, swayed, and zoomed onto an item.</content>
public sealed partial class DecoratingScene
{
    /// <summary>How much of the window's width an item may take when the room has closed in on it.</summary>
    private const float WidestItem = 1.15f;

    private readonly FrameRoutine animationEnum = new();
    private (Camera Camera, float Margin, Vector2 Screen)? fitted;
    private Landscape? landscape;

    /// <summary>What zoom and sway move.</summary>
    public SceneObject rootTransform { get; } = new("root");

    /// <summary>Its space is the drawing's, and its children are the items.</summary>
    public SceneObject offsetTransform { get; } = new("offset");

    public SceneObject psdTransformationTransform => offsetTransform;

    public Vector3 psdTransformationScale => offsetTransform.LocalScale;

    public Vector3 rootTransformScale
    {
        get => rootTransform.LocalScale;
        set => rootTransform.LocalScale = value;
    }

    /// <summary>The zoom's share of the room's place.</summary>
    public Vector3 rootTransformOffset
    {
        get;
        set
        {
            field = value;
            SetRootTransform();
        }
    }

    /// <summary>The sway's share.</summary>
    public Vector3 rootTransformOffsetAcceleration
    {
        get;
        set
        {
            field = value;
            SetRootTransform();
        }
    }

    private static ConfirmPurchasePanel.Settings settings => Match3Settings.instance.confirmPurchasePanelSettings;

    public Vector3 PSDToWorldPoint(Vector2 point) => offsetTransform.ToWorld(new Vector3(point, 0));

    public Vector2 WorldToPSDPoint(Vector3 point) => offsetTransform.ToLocal(point).AsVector2();

    /// <summary>Where a point of the world will be seen once the room has zoomed back.</summary>
    public Vector3 PlaceAtRest(Vector3 point) => rootTransform.ToLocal(point);

    /// <summary>All of the drawing within its margins is seen, whatever the window's shape; the meadow fills the rest.</summary>
    public void ScaleToFitInCamera(Camera mainCamera, float additionalMargin)
    {
        fitted = (mainCamera, additionalMargin, Host.Current.ScreenSize);
        Vector2 view = ViewOf(mainCamera);
        SceneObjectsDB fits = SceneObjectsDB.instance;
        SceneObjectsDB.MarginsInfo margins = ScreenShape.Current.HasSpaceBesideScene
            ? fits.minMargins
            : fits.maxMargins;
        Vector2 size = new(config.width, config.height);
        Vector2 scales = view / ((margins.visibleScenePercent * size) - new Vector2(2 * additionalMargin));
        float scale = Math.Min(scales.X, scales.Y);
        Vector2 corner = (margins.marginsOffset - size) * scale / 2;
        offsetTransform.LocalScale = new Vector3(scale, scale, 1);
        offsetTransform.LocalPosition = new Vector3(corner.X, -corner.Y, 0);
        landscape?.ShowHedges(view.X > size.X * scale * 1.01f);
    }

    public void ZoomIn(VisualObjectBehaviour visualObjectBehaviour)
    {
        // Where the item stands in the room at rest, so that a second zoom onto it ends where the first did.
        Vector3 target =
            offsetTransform.LocalPosition + (visualObjectBehaviour.iconHandlePosition * psdTransformationScale);
        float share = Math.Clamp(settings.moveTowardsFactor, 0, 1) * ShareOfZoomFor(visualObjectBehaviour);
        float scale = float.Lerp(1, settings.zoomInFactor, share);
        float lowness = Math.Clamp(0.5f - (target.Y / 6), 0, 1);
        Vector3 lift =
            Vector3.UnitY * (lowness * float.Lerp(0.2f, 1, share) * settings.zoomLift / Sprite.UnitsPerWorldUnit);

        // As near to the middle as it gets before the drawing's edge comes into the window.
        float mostSideways = Math.Max(
            (scale - 1) * config.width * psdTransformationScale.X / 2,
            Math.Abs(target.X * share)
        );
        Vector3 move = (target * share) with { X = Math.Clamp(target.X * share * scale, -mostSideways, mostSideways) };
        Zoom(new Vector3(scale, scale, 1), lift - move, settings.zoomInDuration, settings.curve);
    }

    public void ZoomOut()
    {
        animationEnum.Stop();
        if ((rootTransformScale - Vector3.One).LengthSquared() > 1e-10f || rootTransformOffset.LengthSquared() > 1e-10f)
        {
            Zoom(Vector3.One, Vector3.Zero, settings.zoomOutDuration, settings.outCurve);
        }
    }

    /// <summary>Shows the whole room, low enough to clear a banner in an upright window.</summary>
    public void StepBack() =>
        Zoom(
            Vector3.One,
            new Vector3(0, ScreenShape.Current.HasSpaceBesideScene ? -1 : -2.6f, 0),
            settings.zoomOutDuration,
            settings.outCurve
        );

    public void ResetZoomIn() => (rootTransform.LocalPosition, rootTransformScale) = (Vector3.Zero, Vector3.One);

    public void SetRootTransform() =>
        rootTransform.LocalPosition = rootTransformOffset + rootTransformOffsetAcceleration;

    protected override void Update()
    {
        if (fitted is var (camera, margin, screen) && screen != Host.Current.ScreenSize)
        {
            ScaleToFitInCamera(camera, margin);
        }

        if (NavigationManager.instance is not { IsChanging: true })
        {
            animationEnum.Step();
        }
    }

    private static Vector2 ViewOf(Camera camera) =>
        (camera.ViewportToWorld(Vector3.One) - camera.ViewportToWorld(Vector3.Zero)).AsVector2();

    /// <summary>A floor is looked at from farther away than a lamp, and from no nearer in a wide window.</summary>
    private float ShareOfZoomFor(VisualObjectBehaviour item)
    {
        Vector2 view = ViewOf(fitted!.Value.Camera);
        float width = Math.Max(1, item.widthOfLooks) * psdTransformationScale.X;
        float mostZoom = WidestItem * Math.Min(view.X, view.Y * 0.7f) / width;
        return settings.zoomInFactor > 1 ? Math.Clamp((mostZoom - 1) / (settings.zoomInFactor - 1), 0, 1) : 1;
    }

    private void Zoom(Vector3 scale, Vector3 offset, float duration, Curve? curve)
    {
        (Vector3 fromScale, Vector3 fromOffset) = (rootTransformScale, rootTransformOffset);
        animationEnum.Start(
            Tween.Over(
                duration,
                t =>
                {
                    rootTransformScale = Vector3.Lerp(fromScale, scale, curve.At(t));
                    rootTransformOffset = Vector3.Lerp(fromOffset, offset, curve.At(t));
                }
            )
        );
    }
}
