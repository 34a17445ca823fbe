using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>The scenes that the characters play while the room is at rest, and their speech bubbles.</content>
public sealed partial class DecorateRoomScreen
{
    private readonly CanvasGroup bubbleGroup = new() { TakesPointer = false };
    private readonly ComponentPool speachBubblePool = new() { template = CharacterSpeachBubble.Create };

    private UiBox BubbleArea => speachBubblePool.parent!.Get<UiBox>()!;

    public WideAspectBars aspectBars { get; } = WideAspectBars.Create();

    /// <summary>The bubble that a character has in use; a new one is hidden.</summary>
    public CharacterSpeachBubble GetSpeachBubble(CharacterAvatar avatar)
    {
        CharacterSpeachBubble bubble =
            speachBubblePool
                .UsedObjects.Select(static used => used.Get<CharacterSpeachBubble>()!)
                .FirstOrDefault(used => used.characterName == avatar.Object.Name)
            ?? speachBubblePool.Next<CharacterSpeachBubble>(activate: false)!;
        (bubble.characterName, bubble.avatar) = (avatar.Object.Name, avatar);
        bubble.costOfHiding = area => HiddenAt(area, avatar);
        return bubble;
    }

    public void SetSpeachBubbleAlpha(float alpha) => bubbleGroup.Alpha = alpha;

    /// <summary>Fades the characters in, has them play a sequence and, unless it says to stay, fades them out.</summary>
    public void PlayCharacterAnimation(ChangeAnimationArguments arguments)
    {
        if (arguments.animation is not { } sequence || scene is not { } room)
        {
            arguments.onComplete?.Invoke();
            return;
        }

        room.AnimateCharacterAlphaTo(1);
        room.SetCharacterAnimationAlpha(1);
        if (arguments.showWideBars)
        {
            aspectBars.AnimateShow();
        }

        // The end is the player's to tell: what is said after a purchase may come between, and the scene go on.
        room.PlayCharacterAnimation(arguments with { onComplete = () => EndScene(room, sequence, arguments) });
    }

    /// <summary>After the characters and the room have moved, so that no bubble lags behind.</summary>
    protected override void LateUpdate() => UpdateBubblePosition();

    private SceneObject CreateBubbleLayer() => speachBubblePool.parent = Ui.Node("Bubbles", UiBox.Fill(), bubbleGroup);

    private void ClearSpeachBubbles()
    {
        speachBubblePool.Clear();
        speachBubblePool.HideNotUsed();
    }

    /// <summary>The first that fits, unless one that still fits is in the middle of a talk: that would be told twice.</summary>
    private void PlayFittingScene(DecoratingScene room)
    {
        List<DecoratingSceneConfig.AnimationSequence> fitting = room.GetAvailableSequences() ?? [];
        DecoratingSceneConfig.AnimationSequence? next =
            fitting.Find(scene => scene.hasWords && scene == room.runningAnimation) ?? fitting.FirstOrDefault();
        if (next is not null && next == room.runningAnimation)
        {
            // A purchase may have brought a star to where they speak.
            foreach (SceneObject bubble in speachBubblePool.UsedObjects)
            {
                bubble.Get<CharacterSpeachBubble>()!.LayOutAnew();
            }

            room.AnimateCharacterAlphaTo(1);
        }
        else
        {
            PlayCharacterAnimation(new ChangeAnimationArguments(next));
        }
    }

    private void EndScene(
        DecoratingScene room,
        DecoratingSceneConfig.AnimationSequence sequence,
        ChangeAnimationArguments arguments
    )
    {
        room.NoteHeard(sequence);
        if (!sequence.leaveAfterInit)
        {
            room.AnimateCharacterAlphaTo(0);
        }

        if (arguments.showWideBars)
        {
            aspectBars.AnimateHide();
        }

        arguments.onComplete?.Invoke();
    }

    /// <summary>How much of the stars and of the listeners' faces lies in an area.</summary>
    private float HiddenAt(Rect area, CharacterAvatar speaker)
    {
        float hidden = 0;
        foreach (DecorateRoomSceneVisualItem item in uiVisualItems)
        {
            hidden += SizeOf(area.Overlap(item.ButtonIn(BubbleArea)));
        }

        foreach (CharacterAvatar listener in scene!.animationPlayer!.avatars)
        {
            if (listener != speaker && listener.IsRunning)
            {
                hidden += SizeOf(area.Overlap(scene.FaceIn(BubbleArea, listener)));
            }
        }

        return hidden;

        static float SizeOf(Rect rect) => rect.Width * rect.Height;
    }

    private void UpdateBubblePosition()
    {
        for (int i = 0; i < speachBubblePool.UsedObjects.Count; i++)
        {
            CharacterSpeachBubble bubble = speachBubblePool.UsedObjects[i].Get<CharacterSpeachBubble>()!;
            if (scene is null || !bubble.avatar.IsAlive())
            {
                bubble.SetActive(false);
            }
            else if (bubble.IsRunning)
            {
                Vector3 tip = scene.CharacterBubblePosition(bubble.avatar);
                bubble.PlaceAt(tip, scene.PlaceAtRest(tip), BubbleArea);
            }
        }
    }
}
