using Corvella.Engine;
using Corvella.Framework;
using ProtoModels;

namespace Corvella.Telemetry;

public sealed partial class AWSFirehoseAnalytics
{
    /// <summary>What becomes of records. With this one, nothing.</summary>
    public class AnalyticsManager
    {
        public virtual void RecordEvent(CustomEvent record) { }

        public virtual void OnDisable() { }

        public virtual void OnUpdate() { }
    }

    /// <summary>Queues each record, and sends the oldest in batches, one batch at a time.</summary>
    private sealed class AnalyticsProducerConsumerManager(AWSFirehoseAnalytics analytics) : AnalyticsManager
    {
        private readonly RecordQueue queue = analytics.queue;
        private readonly RecordStream? client = Services.instance.HasAnalytics ? new(Services.instance) : null;
        private readonly bool onlyLogs =
            Host.Current.IsForDeveloper && !AWSFirehoseAnalyticsConfig.instance.sendEventsInEditor;
        private readonly FrameRoutine sending = new();

        /// <summary>The batch under way; it isn't in the queue.</summary>
        private List<EventLog.Event> localStack = [];
        private float timer;
        private bool hasFailed;

        public override void RecordEvent(CustomEvent record) => queue.Add(record.SerializeToJSON());

        /// <summary>Nobody will hear the answer: better twice in the stream than not at all.</summary>
        public override void OnDisable()
        {
            sending.Stop();
            OnAnswer(localStack);
        }

        public override void OnUpdate()
        {
            if (!onlyLogs)
            {
                Consume();
            }
            else if (queue.Records.Count > 0)
            {
                queue
                    .Take(int.MaxValue)
                    .ForEach(static record => Host.Current.Log.Info($"AWS: Debug JSON:{record.dataJSON}"));
            }
        }

        private void Consume()
        {
            timer += Host.Current.Clock.Delta;
            if (sending.Step())
            {
                return;
            }

            if (queue.Records.Count > analytics.maxRecordsInLocalStack)
            {
                queue.Take((int)(analytics.localStackTrashingPercentage * queue.Records.Count));
            }

            // After a failure a long queue is no reason to hurry: a server that is gone would be called in every step.
            int count = queue.Records.Count;
            bool isDue = timer >= analytics.timeInterval || (count >= analytics.maxRowsBeforeSend && !hasFailed);
            if (client is not null && Host.Current.Network.IsReachable && count > 0 && isDue)
            {
                timer = 0;
                localStack = queue.Take(analytics.maxRowsInBatch);
                sending.StartNow(client.PutRecordBatch(localStack, OnAnswer));
            }
        }

        private void OnAnswer(List<EventLog.Event> undelivered)
        {
            localStack = [];
            hasFailed = undelivered.Count > 0;
            if (hasFailed)
            {
                queue.PutBack(undelivered);
            }
        }
    }
}
