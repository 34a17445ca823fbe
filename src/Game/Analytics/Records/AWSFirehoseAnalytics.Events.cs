using Corvella.Framework;
using Corvella.Rooms;
using VxMatch3;

namespace Corvella.Telemetry;

/// <content>
/// Creates a record for each event. All records have the same columns, so some names mislead: "moves_played" is also
/// the number of owned items.
/// </content>
public sealed partial class AWSFirehoseAnalytics
{
    private static void OnMovesBought(CustomEvent record, Analytics.MovesBoughtEvent bought)
    {
        AddPrice(record, bought.offer!.price);
        AddStageDataToEvent(record, bought.stageState);
        record.AddAttribute("context", $"{bought.offer.movesCount}");
    }

    private static void OnBoosterUsed(CustomEvent record, Analytics.BoosterUsedEvent used)
    {
        AddStageDataToEvent(record, used.stageState);
        record.AddAttribute("context", used.booster!.boosterType.ToString());
    }

    private static void OnLivesBought(CustomEvent record, Analytics.LivesRefillBoughtEvent bought)
    {
        int lives = bought.livesAfterRefill - bought.livesBeforeRefill;
        AddPrice(record, bought.config!.GetPriceForLives(lives));
        record.AddAttribute("context", $"{lives}");
    }

    private static void OnItemBought(CustomEvent record, Analytics.RoomItemBoughtEvent bought)
    {
        AddPrice(record, bought.price!);
        AddItem(record, bought.variation, bought.visualObject, bought.screen);
        record.AddMetric("moves_played", bought.numberOfItemsOwned);
    }

    private static void AddItem(
        CustomEvent record,
        GraphicsSceneConfig.Variation? variation,
        GraphicsSceneConfig.VisualObject? item,
        DecorateRoomScreen? home
    )
    {
        record.AddAttribute("context", variation?.name);
        record.AddAttribute("item_id", item?.displayName);
        record.AddAttribute("event_place", home?.activeRoom?.name);
    }

    private static void OnRated(CustomEvent record, Analytics.RateDialog answer)
    {
        string answerName =
            answer.isGoingToRate ? "rate"
            : answer.isLike ? "like"
            : "notlike";
        record.AddAttribute("context", answerName);
        record.AddMetric("moves_played", answer.timesShown);
        record.AddMetric("level_times_played", Match3StagesDB.instance?.passedStages ?? 0);
    }

    private void ListenToGame()
    {
        On<Analytics.StageStartedEvent>(
            "stage_started",
            static (record, e) => AddStageDataToEvent(record, e.stageState)
        );
        On<Analytics.StageCompletedEvent>(
            "stage_completed",
            static (record, e) => AddStageDataToEvent(record, e.stageState)
        );
        On<Analytics.StageFailedEvent>("stage_failed", static (record, e) => AddStageDataToEvent(record, e.stageState));
        On<Analytics.MovesBoughtEvent>("moves_bought_event", OnMovesBought);
        On<Analytics.BoosterUsedEvent>("booster_used_event", OnBoosterUsed);
        On<Analytics.LivesRefillBoughtEvent>("lives_refill_bought_event", OnLivesBought);
        On<Analytics.RoomItemBoughtEvent>("room_item_bought_event", OnItemBought);
        On<Analytics.RoomItemChangedEvent>(
            "room_item_changed_event",
            static (record, e) => AddItem(record, e.variation, e.visualObject, e.screen)
        );
        On<Analytics.RateDialog>("rate_dialog", OnRated);
        eventDispatcher.AssignListener(typeof(Analytics.IAPEvent), e => RecordIAPEvent((Analytics.IAPEvent)e));
    }

    /// <summary>Records each event of one type under <paramref name="name"/>.</summary>
    private void On<T>(string name, Action<CustomEvent, T> addMembers)
    {
        eventDispatcher.AssignListener(typeof(T), CreateRecord);

        void CreateRecord(object gameEvent)
        {
            CustomEvent record = CreateEvent(name);
            addMembers(record, (T)gameEvent);
            RecordEvent(record);
        }
    }

    private void RecordIAPEvent(Analytics.IAPEvent purchase)
    {
        if (purchase.inAppObject is { } product)
        {
            string token = string.IsNullOrEmpty(purchase.purchaseToken) ? "empty" : purchase.purchaseToken;
            MonetizationEvent record = CreateMonetizationEvent(product);
            record.AddAttribute("purchase_token", token);
            record.AddAttribute("context", "no_check");
            RecordEvent(record);
        }
    }
}
