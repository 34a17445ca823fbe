using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>Directs the characters of a room through a sequence: each follows its own lines, all at the same time.</summary>
public sealed class CharacterAnimationPlayer : Component
{
    private readonly EnumeratorsList enumList = new();
    private readonly FrameRoutine animationEnumerator = new();

    private bool isPreviewing;

    public List<CharacterAvatar> avatars { get; init; } = [];

    public List<SceneObject> markers { get; init; } = [];

    public DecoratingScene? scene { get; private set; }

    /// <summary>The sequence that is played, or was played last and hasn't been stopped.</summary>
    public DecoratingSceneConfig.AnimationSequence? lastAnimation { get; private set; }

    public bool isPlaying => animationEnumerator.IsRunning;

    public void Init(DecoratingScene room)
    {
        scene = room;
        avatars.ForEach(avatar => avatar.InitWithDecoratingScene(room));
    }

    public CharacterAvatar? GetAvatar(string characterName) =>
        avatars.Find(avatar => avatar.Object.Name == characterName);

    public SceneObject? GetMarker(string name) => markers.Find(marker => marker.Name == name);

    /// <summary>Drops what was played, without telling its end, and takes the first step of a sequence at once.</summary>
    public void Play(ChangeAnimationArguments arguments)
    {
        Stop();
        if (arguments.animation is { } sequence)
        {
            lastAnimation = sequence;
            animationEnumerator.StartNow(DoPlay(sequence, arguments.onComplete));
        }
    }

    /// <summary>
    /// Previews a sequence in the room as its test setup has it. The items stand on a scratch store meanwhile, so the
    /// player's progress is never touched; nothing can be bought until the preview has ended or is stopped. The game
    /// doesn't use it: it is there for whoever writes scenes.
    /// </summary>
    public void PlayWithSetup(ChangeAnimationArguments arguments)
    {
        if (scene is not { } room || arguments.animation is not { } sequence)
        {
            return;
        }

        Stop();
        BindItems(RoomsBackend.CreateScratch().GetRoom(room.roomName));
        foreach (VisualObjectBehaviour item in room.visualObjectBehaviours)
        {
            item.visualObject.isOwned = sequence.testSetup.ShouldBeOwned(item.Object.Name);
            item.SetVisualState();
        }

        room.roomScreen?.HideSelectionUI();
        room.roomScreen?.uiVisualItems.Clear();
        room.SetCharacterAlpha(1);
        Play(arguments with { onComplete = () => EndPreviewAndTell(arguments.onComplete) });
        isPreviewing = animationEnumerator.IsRunning;
    }

    /// <summary>The characters idle where they are; nobody is told.</summary>
    public void Stop()
    {
        animationEnumerator.Stop();
        lastAnimation = null;
        if (isPreviewing)
        {
            EndPreview();
        }

        foreach (CharacterAvatar avatar in avatars)
        {
            avatar.StopAnimation();
            avatar.StopLookAt();
        }
    }

    public void SetPaused(bool isPaused)
    {
        Enabled = !isPaused;
        foreach (CharacterAvatar avatar in avatars)
        {
            avatar.Enabled = !isPaused;
        }
    }

    /// <summary>Each goes on to the end of its gesture's round, and waits there.</summary>
    public void Rest()
    {
        foreach (CharacterAvatar avatar in avatars)
        {
            avatar.Enabled &= !avatar.animator.isBetweenRounds;
        }

        Enabled = avatars.Exists(static avatar => avatar is { Enabled: true, Object.ActiveInTree: true });
    }

    public void HideAvatars() => avatars.ForEach(VxUtil.Hide);

    protected override void Update() => animationEnumerator.Step();

    private void BindItems(RoomsBackend.RoomAccessor store) =>
        scene!.visualObjectBehaviours.ForEach(item => item.Init(store));

    private void EndPreview()
    {
        isPreviewing = false;
        BindItems(scene!.roomBackend);
        scene.visualObjectBehaviours.ForEach(static item => item.SetVisualState());
    }

    private void EndPreviewAndTell(Action? onComplete)
    {
        Stop();
        scene!.roomScreen?.InitScene(scene, isFirstTime: true);
        onComplete?.Invoke();
    }

    private IEnumerator DoPlay(DecoratingSceneConfig.AnimationSequence sequence, Action? onComplete)
    {
        HideAvatars();
        enumList.Clear();
        foreach (DecoratingSceneConfig.CharacterAnimationSequence role in sequence.characters)
        {
            if (GetAvatar(role.characterName) is { } avatar)
            {
                enumList.Add(DoPlayLines(avatar, role.animationLines));
            }
        }

        while (enumList.Update())
        {
            yield return null;
        }

        onComplete?.Invoke();
    }

    private static IEnumerator DoPlayLines(
        CharacterAvatar avatar,
        List<DecoratingSceneConfig.CharacterAnimationLine> lines
    )
    {
        foreach (DecoratingSceneConfig.CharacterAnimationLine line in lines)
        {
            // A line places its character only after the pause: till then the newcomer is too small to be seen.
            if (line.isCharacterVisible && !avatar.Object.ActiveSelf)
            {
                avatar.PopIn();
            }

            avatar.Object.SetActive(line.isCharacterVisible);
            for (IEnumerator pause = Tween.Wait(line.pauseDuration); pause.MoveNext(); )
            {
                yield return null;
            }

            if (line.GetCharacterAnimation(DecoratingSceneConfig.instance) is not { } animation)
            {
                continue;
            }

            bool isDone = false;
            avatar.RunAnimation(
                new CharacterAvatar.ChangeAnimationArguments(animation, onComplete: () => isDone = true)
            );
            while (!isDone)
            {
                yield return null;
            }
        }
    }
}
