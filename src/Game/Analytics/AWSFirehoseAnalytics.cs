using Corvella.Backend;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Telemetry;

/// <summary>Turns what happens in the game into records for those who tune it, and counts the sessions that they belong to.</summary>
public sealed partial class AWSFirehoseAnalytics : Component
{
    /// <summary>Seconds between batches while fewer than <see cref="maxRowsBeforeSend"/> records wait.</summary>
    public float timeInterval = 5;
    public int maxRowsInBatch = 100;
    public int maxRowsBeforeSend = 10;
    public int maxPauseBetweenSameSessionSeconds = 30;

    /// <summary>The queue's budget, and the share of it that is dropped when that is overdrawn.</summary>
    public int maxBytes = 500_000;
    public int bytesPerRecordEstimation = 500;
    public float localStackTrashingPercentage = 0.1f;

    private readonly VxNotificationCenter.EventDispatcher eventDispatcher = new();
    private VxNotificationCenter? bus;
    private AnalyticsManager analyticsManager = new();
    private DateTime lastTimestamp;

    public int maxRecordsInLocalStack => bytesPerRecordEstimation == 0 ? 0 : maxBytes / bytesPerRecordEstimation;

    /// <summary>Setting it begins a session.</summary>
    public string sessionID
    {
        get;
        set
        {
            field = value;
            queue.CountSession();
            RecordEvent(CreateEvent("session_start"));
        }
    } = "";

    public RecordQueue queue => field ??= new RecordQueue();

    private static DateTime UtcNow => Host.Current.Clock.UtcNow;

    private bool WasLongAway => (UtcNow - lastTimestamp).TotalSeconds > maxPauseBetweenSameSessionSeconds;

    /// <summary>Makes this installation a new one for those who keep the figures.</summary>
    public static void ResetIdentity()
    {
        VxUIDPrivate.Reset();
        if (Host.Current.Scenes.Find<AWSFirehoseAnalytics>() is { } analytics)
        {
            analytics.ResetModel();
            analytics.sessionID = VxUID.NewGuid();
        }
    }

    public void RecordEvent(CustomEvent? record)
    {
        if (record is not null)
        {
            analyticsManager.RecordEvent(record);
        }
    }

    public void ResetModel() => queue.Reset();

    protected override void Wake()
    {
        ListenToGame();
        bus = VxNotificationCenter.instance;
        bus?.AddEventDispatcher(eventDispatcher);
    }

    protected override void Start()
    {
        analyticsManager = new AnalyticsProducerConsumerManager(this);
        if (sessionID.Length == 0)
        {
            sessionID = VxUID.NewGuid();
        }
    }

    protected override void Update() => analyticsManager.OnUpdate();

    protected override void OnDisable() => analyticsManager.OnDisable();

    protected override void OnDestroy() => bus?.RemoveEventDispatcher(eventDispatcher);

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            RecordEvent(CreateEvent("application_pause_true"));
            lastTimestamp = UtcNow;
        }
        else if (!TryRenewSession())
        {
            RecordEvent(CreateEvent("application_pause_false"));
        }
    }

    protected override void OnFocus(bool focused)
    {
        if (focused)
        {
            TryRenewSession();
        }
        else
        {
            lastTimestamp = UtcNow;
        }
    }

    protected override void OnQuit()
    {
        RecordEvent(CreateEvent("application_quit"));
        analyticsManager.OnDisable();
    }

    private bool TryRenewSession()
    {
        bool isOver = sessionID.Length > 0 && WasLongAway;
        if (isOver)
        {
            sessionID = VxUID.NewGuid();
        }

        return isOver;
    }
}
