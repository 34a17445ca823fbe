using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>The scenes that the characters play while the room is at rest, and their speech bubbles.</summary>
public sealed partial class DecorateRoomScreen
{
    private readonly CanvasGroup bubbleGroup = new() { TakesPointer = false };
    private readonly ComponentPool speachBubblePool = new() { template = CharacterSpeachBubble.Create };

    public WideAspectBars wideAspectBars { get; } = WideAspectBars.Create();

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
    public void PlayCharacterAnimation(ChangeAnimationArguments arguments) =>
        animationEnumerator.StartNow(DoPlayCharacterAnimation(arguments));

    /// <summary>After the characters and the room have moved, so that no bubble lags behind.</summary>
    protected override void LateUpdate() => UpdateBubblePosition();

    private SceneObject CreateBubbleLayer() => speachBubblePool.parent = Ui.Node("Bubbles", UiBox.Fill(), bubbleGroup);

    private void ClearSpeachBubbles()
    {
        speachBubblePool.Clear();
        speachBubblePool.HideNotUsed();
    }

    /// <summary>A home that comes into view begins with an empty stage.</summary>
    private void ClearStage(DecoratingScene room, bool isFirstTime)
    {
        if (isFirstTime)
        {
            room.SetCharacterAlpha(0);
            room.StopCharacterAnimation();
            wideAspectBars.Hide();
        }

        ClearSpeachBubbles();
    }

    /// <summary>Starts the first scene that fits the room; one that was begun already only comes back into view.</summary>
    private void PlayFittingScene(DecoratingScene room)
    {
        if (room.GetAvailableSequences() is not [var fitting, ..])
        {
            return;
        }

        if (room.runningAnimation == fitting)
        {
            room.AnimateCharacterAlphaTo(1);
        }
        else
        {
            PlayCharacterAnimation(new ChangeAnimationArguments(fitting));
        }
    }

    private IEnumerator DoPlayCharacterAnimation(ChangeAnimationArguments arguments)
    {
        if (arguments.animation is { } sequence && scene is { } room)
        {
            bool isOver = false;
            room.AnimateCharacterAlphaTo(1);
            room.SetCharacterAnimationAlpha(1);
            if (arguments.showWideBars)
            {
                wideAspectBars.AnimateShow();
            }

            room.PlayCharacterAnimation(arguments with { onComplete = () => isOver = true });
            while (!isOver)
            {
                yield return null;
            }

            EndScene(room, sequence, arguments.showWideBars);
        }

        arguments.onComplete?.Invoke();
    }

    private void EndScene(DecoratingScene room, DecoratingSceneConfig.AnimationSequence sequence, bool hadBars)
    {
        if (!sequence.leaveAfterInit)
        {
            room.AnimateCharacterAlphaTo(0);
        }

        if (hadBars)
        {
            wideAspectBars.AnimateHide();
        }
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
