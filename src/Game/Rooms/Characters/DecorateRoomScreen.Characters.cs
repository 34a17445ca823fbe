using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <content>The scenes that the characters play while the room is at rest, and their speech bubbles.</content>
public sealed partial class DecorateRoomScreen
{
    private readonly CanvasGroup bubbleGroup = new() { TakesPointer = false };
    private readonly ComponentPool speachBubblePool = new() { template = CharacterSpeachBubble.Create };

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

    /// <summary>A home that comes into view begins with an empty stage.</summary>
    private void ClearStage(DecoratingScene room)
    {
        room.SetCharacterAlpha(0);
        room.StopCharacterAnimation();
        aspectBars.Hide();
        ClearSpeachBubbles();
    }

    /// <summary>Starts the first scene that fits the room; one that was begun already goes on, or stays over.</summary>
    private void PlayFittingScene(DecoratingScene room)
    {
        if (
            (room == celebratedRoom && room.roomBackend.isPassed)
            || room.GetAvailableSequences() is not [var fitting, ..]
        )
        {
            return;
        }

        if (room.runningAnimation != fitting)
        {
            PlayCharacterAnimation(new ChangeAnimationArguments(fitting));
        }
        else if (room.animationPlayer!.isPlaying || fitting.leaveAfterInit)
        {
            room.AnimateCharacterAlphaTo(1);
        }
    }

    private void EndScene(
        DecoratingScene room,
        DecoratingSceneConfig.AnimationSequence sequence,
        ChangeAnimationArguments arguments
    )
    {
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
                bubble.PlaceAt(scene.CharacterBubblePosition(bubble.avatar), speachBubblePool.parent!.Get<UiBox>()!);
            }
        }
    }
}
