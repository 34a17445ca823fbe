using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace Corvella.Rooms;

/// <summary>
/// A character in a room. It makes gestures, looks at things and speaks. Its name is the object's name.
/// </summary>
public sealed partial class CharacterAvatar : Component
{
    private readonly FrameRoutine animationEnum = new();
    private ChangeAnimationArguments animationState;

    public required Settings settings { get; init; }

    public required FigureAnimator animator { get; init; }

    public SceneObject? shadowTransform { get; init; }

    /// <summary>The point where the speech bubble begins. If null, the bubble follows the head.</summary>
    public SceneObject? bubbleTransform { get; init; }

    public Vector3 startScale { get; init; }

    public Vector3 endScale { get; init; } = Vector3.One;

    /// <summary>The room in which RunAnimation looks for an animation by an item's name.</summary>
    public string roomName { get; init; } = "";

    public DecoratingScene? decoratingScene { get; private set; }

    public DecoratingSceneConfig.CharacterAnimation? lastAnimation { get; private set; }

    /// <summary>Unused: a callback reports the end of an animation.</summary>
    public bool isAnimating => animationState.animation is not null;

    public bool isRunningDefaultAnimation => lastAnimation?.animationList?.isDefaultAnimation ?? false;

    public Vector3 headPosition => (animator.head ?? Object).WorldPosition;

    public Vector3 bubblePosition =>
        (bubbleTransform?.WorldPosition ?? headPosition) + DecoratingSceneConfig.instance.speachBubbleHeadOffset;

    public CharacterSpeachBubble? speachBubble => decoratingScene?.roomScreen?.GetSpeachBubble(this);

    /// <summary>Creates a hidden character.</summary>
    /// <param name="scale">The character's size relative to its model.</param>
    public static CharacterAvatar Create(Figure figure, Settings settings, string roomName, float scale)
    {
        SceneObject body = figure.Instantiate();
        ClipPlayer clips = body.Get<ClipPlayer>()!;
        ModelMaterial spot = new(Shader.Find("spot")) { Blending = Blending.Sheer };
        SceneObject shadow = new("Shadow")
        {
            LocalPosition = settings.shadowOffset,
            LocalScale = new Vector3(settings.shadowSize),
            Components = [new ModelRenderer(ModelMesh.Square, spot)],
        };
        return new SceneObject(figure.name) { ActiveSelf = false, Children = [body, shadow] }.Add(
            new CharacterAvatar
            {
                settings = settings,
                animator = new FigureAnimator(clips, settings.idleState, settings.gestureFadeDuration),
                shadowTransform = shadow,
                bubbleTransform = clips.FindNode("bubble"),
                endScale = new Vector3(scale),
                roomName = roomName,
            }
        );
    }

    public void InitWithDecoratingScene(DecoratingScene scene) => decoratingScene = scene;

    /// <summary>Unused: <see cref="CharacterAnimationPlayer"/> passes all arguments.</summary>
    public void RunAnimation(string sceneObjectName, float additionalTime) =>
        RunAnimation(
            ChangeAnimationArguments.Create(roomName, sceneObjectName, animationVariantIndex: 0) with
            {
                additionalTime = additionalTime,
            }
        );

    public void RunAnimation(ChangeAnimationArguments arguments)
    {
        StopAnimation();
        if (arguments.animation is null)
        {
            arguments.onComplete?.Invoke();
            return;
        }

        lastAnimation = arguments.animation;
        animationState = arguments;
        arguments.animation.StartAnimation(this);
    }

    /// <summary>Stops the animation without calling its callback. The character idles in silence.</summary>
    public void StopAnimation()
    {
        lastAnimation = null;
        animationState = default;
        HideSpeachBubble();
        animator.Reset();
    }

    public void ShowSpeachBubble(string text)
    {
        speachBubble?.SetActive(true);
        speachBubble?.SetText(text);
        Voices.Open(Object.Name, text);
    }

    public void HideSpeachBubble() => speachBubble?.SetActive(false);

    public void SetProperty(string name, bool value) => animator.SetBool(name, value);

    public void SetPosition(Vector3 position) => Object.WorldPosition = position;

    public void SetRotation(Vector3 eulerAngles) => Object.LocalRotation = LeftHanded.Euler(eulerAngles);

    public void PopIn()
    {
        if (settings.popInDuration <= 0)
        {
            Object.LocalScale = endScale;
            return;
        }

        Object.LocalScale = startScale;
        animationEnum.Start(Tween.Over(settings.popInDuration, Grow));
    }

    protected override void Update()
    {
        float deltaTime = Host.Current.Clock.Delta;
        animationEnum.Step();
        UpdateLookAt(deltaTime);
        UpdateAnimation(deltaTime);
        animator.Advance(deltaTime);
        TurnHead();
    }

    protected override void LateUpdate() =>
        shadowTransform?.WorldPosition = Object.ToWorld(settings.shadowOffset) with { Y = settings.shadowy };

    private void Grow(float t) => Object.LocalScale = Vector3.Lerp(startScale, endScale, settings.popInCurve.At(t));

    private void UpdateAnimation(float deltaTime)
    {
        if (animationState.animation is not { } animation)
        {
            return;
        }

        // The additional time begins when the animation has ended.
        if (!animation.isAnimationActive)
        {
            animationState = animationState with { additionalTime = animationState.additionalTime - deltaTime };
        }

        animation.UpdateAnimation(deltaTime, this);
        if (!animation.isAnimationActive && animationState.additionalTime <= 0)
        {
            Action? onComplete = animationState.onComplete;
            animationState = default;
            onComplete?.Invoke();
        }
    }

    /// <summary>An animation for one character, the seconds to wait afterwards, and the callback for the end.</summary>
    public readonly record struct ChangeAnimationArguments(
        DecoratingSceneConfig.CharacterAnimation? animation,
        float additionalTime = 0,
        Action? onComplete = null
    )
    {
        public static ChangeAnimationArguments Create(
            string roomName,
            string sceneObjectName,
            int animationVariantIndex
        ) =>
            new(
                DecoratingSceneConfig
                    .instance.GetAnimationsForSceneObject(roomName, sceneObjectName)
                    ?.animations.ElementAtOrDefault(animationVariantIndex)
            );
    }

    /// <summary>How all figures move.</summary>
    public sealed record Settings
    {
        public float popInDuration { get; init; }

        public Curve? popInCurve { get; init; }

        /// <summary>The clip that plays when the figure makes no gesture.</summary>
        public string idleState { get; init; } = "idle";

        /// <summary>Seconds of the transition from one gesture to the next.</summary>
        public float gestureFadeDuration { get; init; }

        /// <summary>How far a head can turn up or down.</summary>
        public float maxHeadAngleDeg { get; init; } = 30;

        public float maxHorizontalHeadAngleDeg { get; init; } = 30;

        /// <summary>The width of the shadow under a figure of scale 1, in metres.</summary>
        public float shadowSize { get; init; }

        /// <summary>The offset from the feet to the middle of the shadow of a figure of scale 1, in metres.</summary>
        public Vector3 shadowOffset { get; init; }

        /// <summary>The height of all shadows in the world.</summary>
        public float shadowy { get; init; } = 0.001f;
    }
}
