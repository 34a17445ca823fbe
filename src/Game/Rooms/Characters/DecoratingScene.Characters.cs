using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <content>Those who live in the room. In a room without them, all of this does nothing.</content>
public sealed partial class DecoratingScene
{
    private const float CharacterFadeDuration = 0.25f;

    /// <summary>What the keys of the scenes that were heard begin with.</summary>
    private const string HeardMark = "heard ";

    /// <summary>Of a face's middle over the neck, in a figure's metres, and how large it is seen, in pixels of the room's picture.</summary>
    private const float FaceHeight = 0.2f;
    private const float FaceSize = 170;

    public RoomCharacterScene? characterScene { get; set; }

    public CharacterAnimationPlayer? animationPlayer { get; set; }

    public RoomSceneRenderObject? roomSceneRender { get; set; }

    public bool isCharacterAvailable => animationPlayer is not null;

    public DecoratingSceneConfig.AnimationSequence? runningAnimation => animationPlayer?.lastAnimation;

    /// <summary>Somebody is in the middle of a scene with words.</summary>
    public bool isTalking => animationPlayer is { isPlaying: true, lastAnimation.hasWords: true };

    /// <summary>The sequences that fit the room as it is now, the most urgent first.</summary>
    public List<DecoratingSceneConfig.AnimationSequence>? GetAvailableSequences()
    {
        if (!isCharacterAvailable)
        {
            return null;
        }

        if (DecoratingSceneConfig.instance.GetAnimationSequenceGroup(roomName) is not { } group)
        {
            Host.Current.Log.Info($"NO GROUP {roomName}");
            return null;
        }

        return group.AvailableSequences(this);
    }

    /// <summary>What has words is said once on each machine, if it was heard to its end.</summary>
    public void NoteHeard(DecoratingSceneConfig.AnimationSequence sequence)
    {
        if (sequence.hasWords)
        {
            Host.Current.Preferences.Set(KeyOfHeard(sequence.name), "");
            Host.Current.Preferences.Save();
        }
    }

    /// <summary>Lets everything be said again, as to a new player.</summary>
    public static void ForgetHeard()
    {
        Host.Current.Preferences.RemoveAll(HeardMark);
        Host.Current.Preferences.Save();
    }

    public bool IsHeard(string sequenceName) => Host.Current.Preferences.Has(KeyOfHeard(sequenceName));

    public void PlayCharacterAnimation(ChangeAnimationArguments arguments)
    {
        if (animationPlayer is null)
        {
            arguments.onComplete?.Invoke();
            return;
        }

        animationPlayer.Play(arguments);
    }

    public void StopCharacterAnimation()
    {
        animationPlayer?.Stop();
        animationPlayer?.HideAvatars();
    }

    public void AnimateCharacterAlphaTo(float alpha) =>
        roomSceneRender?.AnimateAlphaTo(alpha, CharacterFadeDuration, roomScreen);

    public void SetCharacterAnimationAlpha(float alpha)
    {
        if (roomSceneRender is not null)
        {
            roomSceneRender.animationAlpha = alpha;
            roomScreen?.SetSpeachBubbleAlpha(alpha);
        }
    }

    public void SetCharacterAlpha(float alpha)
    {
        if (roomSceneRender is not null)
        {
            roomScreen?.SetSpeachBubbleAlpha(alpha);
            roomSceneRender.SetAlpha(alpha);
        }
    }

    /// <summary>Where in the world the tip of a character's speech bubble belongs.</summary>
    public Vector3 CharacterBubblePosition(CharacterAvatar? avatar) =>
        avatar is null || characterScene is null ? Vector3.Zero : PlaceOf(avatar.bubblePosition);

    /// <summary>About where a face is in a rectangle of the interface while the room is at rest.</summary>
    public Rect FaceIn(UiBox window, CharacterAvatar avatar)
    {
        Vector3 middle = PlaceOf(avatar.headPosition + (Vector3.UnitY * avatar.endScale.Y * FaceHeight));
        return Rect.Around(
            window.ToUnits(PlaceAtRest(middle)),
            new Vector2(FaceSize * psdTransformationScale.X * Sprite.UnitsPerWorldUnit)
        );
    }

    private string KeyOfHeard(string sequenceName) => $"{HeardMark}{roomName} {sequenceName}";

    /// <summary>Where in the world a point of the characters' space is seen.</summary>
    private Vector3 PlaceOf(Vector3 point)
    {
        Vector3 seen = characterScene!.WorldToScreenPoint(point);
        return PSDToWorldPoint(new Vector2(seen.X, seen.Y - config.height));
    }
}
