using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>What is said after a purchase, and the way from a finished room to the next.</content>
public sealed partial class DecorateRoomScreen
{
    private const string RoomComplete = "Room Complete";

    /// <summary>Lets a developer see the end of a room after every purchase.</summary>
    public bool alwaysPlaySceneCompleteAnimation { get; set; }

    private bool IsEndingRehearsed => alwaysPlaySceneCompleteAnimation && Host.Current.IsForDeveloper;

    /// <summary>The banner, the room's gift, and the list in which the next room opens.</summary>
    public void OnCompleteRoom()
    {
        RoomsDB.Room room = activeRoom!.loadedRoom;
        HideAllWidgets();
        scene!.StepBack();
        DecoratingScene finished = scene;
        WellDoneScreen banner = WellDoneScreen.instance!;
        GiftBoxScreen box = GiftBoxScreen.instance!;
        banner.Show(new WellDoneScreen.InitArguments(RoomComplete, ShowGift));

        void ShowGift()
        {
            Screens.Remove(banner);
            if (!IsEndingDue(finished) && !IsEndingRehearsed)
            {
                Init();
                return;
            }

            // Not before it is opened: a game that is closed during the ending tells it again, up to there.
            box.Show(
                new GiftBoxScreen.ShowArguments(RoomComplete, room.giftDefinition, ShowNextRoom)
                {
                    tryGive = () => PassRoom(finished, room) || IsEndingRehearsed,
                }
            );
        }

        void ShowNextRoom()
        {
            // The box goes from under the list, so that the home doesn't wake in between.
            Screens.GetObject<ScrollableSelectRoomScreen>()!.Show(new(room, RoomsDB.instance.NextRoom(room)));
            Screens.Remove(box);
        }
    }

    public void ShowConfettiParticle() => Confetti.ThrowOver(Object, up: 350);

    private static List<TextDialog.MessageArguments> LinesAfter(
        GraphicsSceneConfig.VisualObject bought,
        DecoratingScene room
    )
    {
        int group = bought.sceneObjectInfo.groupIndex;
        List<SpokenLine> lines =
            room.IsAllElementsPickedUpInGroup(group)
            && room.GetGroupForIndex(group)?.toSayAfterGroupCompletes is [_, ..] ofGroup
                ? ofGroup
                : bought.sceneObjectInfo.toSayAfterOpen;
        return lines.Count > 0
            ? lines.ConvertAll(static line => new TextDialog.MessageArguments(line.text, line.speaker))
            : [new("Great job!")];
    }

    /// <summary>All is bought, and the room's gift not yet given.</summary>
    private static bool IsEndingDue(DecoratingScene room) =>
        !room.roomBackend.isPassed && room.GetRoomProgressState().isPassed;

    /// <summary>
    /// The gift is saved together with the mark that it was given: neither is lost, and none comes twice. The player goes on
    /// in the next room.
    /// </summary>
    private static bool PassRoom(DecoratingScene finished, RoomsDB.Room room)
    {
        if (!IsEndingDue(finished))
        {
            return false;
        }

        finished.roomBackend.isPassed = true;
        room.giftDefinition.ConsumeGift();
        if (RoomsDB.instance.NextRoom(room) is { } next)
        {
            RoomsBackend.instance.selectedRoomIndex = RoomsDB.instance.IndexOf(next);
        }

        return true;
    }

    private void CelebratePurchase(DecoratingScene room, GraphicsSceneConfig.VisualObject bought)
    {
        DecoratingScene.RoomProgressState state = room.GetRoomProgressState();
        ProgressMessageList messages = new()
        {
            messageList = LinesAfter(bought, room),
            progressChange = room.roomBackend.isPassed ? null : new(state.Progress(1), state.progress),
        };
        bool isComplete = IsEndingDue(room) || IsEndingRehearsed;
        zoomShade.SetActive(false);
        animationEnumerator.StartNow(Routine.Of(DoShowMessages(messages, isComplete ? OnCompleteRoom : null)));
        ShowConfettiParticle();
    }

    /// <summary>Whoever missed the end of it has all once more; an item of the last group was bought last.</summary>
    private void CelebrateLastPurchase(DecoratingScene room)
    {
        HideAllWidgets();
        CelebratePurchase(
            room,
            room.visualObjectBehaviours.MaxBy(static item => item.visualObject.sceneObjectInfo.groupIndex)!.visualObject
        );
    }

    private IEnumerator DoShowMessages(ProgressMessageList messages, Action? onComplete)
    {
        yield return messages.DoShow();
        (onComplete ?? (() => InitScene(scene, isFirstTime: false)))();
    }
}
