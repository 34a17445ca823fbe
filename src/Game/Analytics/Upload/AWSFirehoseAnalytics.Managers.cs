using Corvella.Engine;

namespace Corvella.Telemetry;

public sealed partial class AWSFirehoseAnalytics
{
    /// <summary>Receives the records. This base class ignores them.</summary>
    public class AnalyticsManager
    {
        public virtual void RecordEvent(CustomEvent record) { }

        public virtual void OnDisable() { }

        public virtual void OnUpdate() { }
    }

    /// <summary>Queues the records and sends them. In a developer's game, it may only log them.</summary>
    private sealed class AnalyticsProducerConsumerManager(AWSFirehoseAnalytics analytics) : AnalyticsManager
    {
        private readonly Producer producer = new(analytics.queue);
        private readonly Consumer consumer = new(analytics);
        private readonly bool onlyLogs =
            Host.Current.IsForDeveloper && !AWSFirehoseAnalyticsConfig.instance.sendEventsInEditor;

        public override void RecordEvent(CustomEvent record) => producer.RecordEvent(record);

        public override void OnDisable() => consumer.Stop();

        public override void OnUpdate()
        {
            if (onlyLogs)
            {
                consumer.LogAndDrop();
            }
            else
            {
                consumer.Consume();
            }
        }
    }

    /// <summary>Adds records to the queue, as JSON texts.</summary>
    private sealed class Producer(RecordQueue queue)
    {
        public void RecordEvent(CustomEvent record) => queue.Add(record.SerializeToJSON());
    }
}
