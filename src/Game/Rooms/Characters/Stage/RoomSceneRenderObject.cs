using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>
/// The picture of the characters over their room, which fades in and out. It is no larger than they need, and isn't
/// drawn at all while nobody is to be seen.
/// </summary>
public sealed class RoomSceneRenderObject(DecoratingScene room) : Component
{
    /// <summary>
    /// The picture has twice the window's pixels each way: small faces need them. It lies on whole pixels of the window,
    /// each of which then is the mean of four; half a pixel beside that it would be one of them, and edges stepped.
    /// </summary>
    private const float Fineness = 2;

    /// <summary>What a figure of scale 1 may cover on the screen, in metres from its feet: arms wide, at the top of a jump.</summary>
    private static readonly Rect Reach = new(-0.8f, -0.35f, 1.6f, 2);

    private readonly FrameRoutine alphaChange = new();
    private readonly UiBox box = new() { Pivot = Vector2.Zero };

    public CameraPicture picture { get; } = new() { Enabled = false, SortingLayer = 1 };

    public float alpha
    {
        get;
        set => Apply(field = value, animationAlpha);
    } = 1;

    public float animationAlpha
    {
        get;
        set => Apply(alpha, field = value);
    } = 1;

    public static RoomSceneRenderObject Create(DecoratingScene room)
    {
        RoomSceneRenderObject render = new(room);
        render.picture.Camera = room.characterScene?.worldCamera;
        SceneObject made = new("Characters' picture", room.psdTransformationTransform)
        {
            LocalScale = new Vector3(Sprite.UnitsPerWorldUnit, Sprite.UnitsPerWorldUnit, 1),
            Components = [render],
            Children = [Ui.Node("Picture", render.box, render.picture)],
        };
        return render;
    }

    /// <summary>Ends a fade.</summary>
    public void SetAlpha(float value)
    {
        alphaChange.Stop();
        alpha = value;
    }

    /// <summary>Fades the characters, and with them the speech bubbles of a screen.</summary>
    public void AnimateAlphaTo(float endAlpha, float duration, DecorateRoomScreen? screen)
    {
        float startAlpha = alpha;
        alphaChange.Start(
            Tween.Over(
                duration,
                t =>
                {
                    alpha = duration > 0 ? float.Lerp(startAlpha, endAlpha, t) : endAlpha;
                    screen?.SetSpeachBubbleAlpha(alpha);
                }
            )
        );
    }

    protected override void Update()
    {
        alphaChange.Step();
        LetThemWait();
    }

    protected override void LateUpdate()
    {
        Rect? needed = picture.Color.A > 0 ? NeededPart() : null;
        if (needed is { } part)
        {
            Lay(part);
        }

        if (picture.Enabled != needed.HasValue)
        {
            picture.Enabled = needed.HasValue;
        }
    }

    private void Apply(float own, float animated) => picture.Color = picture.Color.WithAlpha(own * animated);

    /// <summary>
    /// A scene that nobody sees waits, or the player would come back to a joke's last line. Whoever isn't in the middle of one
    /// with words also waits while nobody attends: a still picture costs nothing.
    /// </summary>
    private void LetThemWait()
    {
        bool isSeen = alpha * animationAlpha > 0;
        if (isSeen && !Host.Current.IsAttended && !room.isTalking)
        {
            room.animationPlayer?.Rest();
        }
        else
        {
            room.animationPlayer?.SetPaused(!isSeen);
        }
    }

    /// <summary>The part of the room's picture that those on stage may cover; none when nobody is.</summary>
    private Rect? NeededPart()
    {
        if (room is not { characterScene: { } space, animationPlayer: { } player })
        {
            return null;
        }

        Bounds covered = Bounds.Empty;
        foreach (CharacterAvatar avatar in player.avatars)
        {
            if (avatar.Object is { ActiveSelf: true, LocalScale.X: > 0 })
            {
                Vector3 place = avatar.Object.WorldPosition;
                Vector3 up = Vector3.Transform(Vector3.UnitY * avatar.endScale.X, space.rootTransform.WorldRotation);
                Vector3 feet = space.WorldToScreenPoint(place);
                float pixels = space.WorldToScreenPoint(place + up).Y - feet.Y;
                feet.Y -= room.config.height;
                covered = covered
                    .With(feet + (new Vector3(Reach.Left, Reach.Bottom, 0) * pixels))
                    .With(feet + (new Vector3(Reach.Right, Reach.Top, 0) * pixels));
            }
        }

        return covered == Bounds.Empty ? null : new Rect(covered.Min.X, covered.Min.Y, covered.Size.X, covered.Size.Y);
    }

    /// <summary>Its size is that of the room at rest, so that a zoom doesn't ask for a new texture in every frame.</summary>
    private void Lay(Rect part)
    {
        Vector2 canvasScales = Host.Current.ScreenSize / Canvas.UsualSize;
        float windowPixelsPerUnit = Math.Min(canvasScales.X, canvasScales.Y) * Sprite.UnitsPerWorldUnit;
        float windowPixels = room.psdTransformationScale.X * windowPixelsPerUnit;
        Vector2 origin = Camera.Main!.WorldToScreen(room.PSDToWorldPoint(Vector2.Zero)).AsVector2();
        Vector2 corner = origin + (new Vector2(part.Left, part.Bottom) * windowPixels);
        Vector2 low = (new Vector2(MathF.Floor(corner.X), MathF.Floor(corner.Y)) - origin) / windowPixels;
        Vector2 size = new(MathF.Ceiling(part.Width * windowPixels) + 1, MathF.Ceiling(part.Height * windowPixels) + 1);

        picture.Resolution = size * Fineness;
        box.AnchoredPosition = low;
        box.SizeDelta = size / windowPixels;
        room.characterScene!.Frame(new Rect(low.X, low.Y, box.SizeDelta.X, box.SizeDelta.Y));
    }
}
