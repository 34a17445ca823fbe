using Corvella.Framework;
using Corvella.Rooms;
using VxMatch3;

namespace Corvella.Telemetry;

/// <content>
/// Creates the record of each event. All records share one set of columns, so some numbers are in a column with a
/// misleading name: "moves_played" is also the number of items owned.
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
        GraphicsSceneConfig.Variation? look,
        GraphicsSceneConfig.VisualObject? item,
        DecorateRoomScreen? home
    )
    {
        record.AddAttribute("context", look?.name);
        record.AddAttribute("item_id", item?.displayName);
        record.AddAttribute("event_place", home?.activeRoom?.name);
    }

    private static void OnRated(CustomEvent record, Analytics.RateDialog answer)
    {
        record.AddAttribute(
            "context",
            answer.isGoingToRate ? "rate"
                : answer.isLike ? "like"
                : "notlike"
        );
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

    private void On<T>(string name, Action<CustomEvent, T> addMembers) =>
        eventDispatcher.AssignListener(
            typeof(T),
            happened =>
            {
                CustomEvent record = CreateEvent(name);
                addMembers(record, (T)happened);
                RecordEvent(record);
            }
        );

    private void RecordIAPEvent(Analytics.IAPEvent purchase)
    {
        if (purchase.inAppObject is { } product)
        {
            MonetizationEvent record = CreateMonetizationEvent(product);
            record.AddAttribute(
                "purchase_token",
                string.IsNullOrEmpty(purchase.purchaseToken) ? "empty" : purchase.purchaseToken
            );
            record.AddAttribute("context", "no_check");
            RecordEvent(record);
        }
    }
}
