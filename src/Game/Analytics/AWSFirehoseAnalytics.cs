using Corvella.Backend;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Telemetry;

/// <summary>Records what happens in the game, for the designers who tune it, and counts the sessions.</summary>
public sealed partial class AWSFirehoseAnalytics : Component
{
    /// <summary>
    /// Seconds between two batches. A batch is sent sooner if <see cref="maxRowsBeforeSend"/> records wait.
    /// </summary>
    public float timeInterval = 5;
    public int maxRowsInBatch = 100;
    public int maxRowsBeforeSend = 10;
    public int maxPauseBetweenSameSessionSeconds = 30;

    /// <summary>How many bytes of records may wait to be sent.</summary>
    public int maxBytes = 500_000;
    public int bytesPerRecordEstimation = 500;

    /// <summary>The share of the waiting records that is dropped when there are too many, from 0 to 1.</summary>
    public float localStackTrashingPercentage = 0.1f;

    private readonly VxNotificationCenter.EventDispatcher eventDispatcher = new();
    private VxNotificationCenter? bus;
    private AnalyticsManager analyticsManager = new();
    private DateTime lastTimestamp;

    /// <summary>
    /// How many records may wait in the queue. Despite the name, those that are being sent don't count.
    /// </summary>
    public int maxRecordsInLocalStack => bytesPerRecordEstimation == 0 ? 0 : maxBytes / bytesPerRecordEstimation;

    /// <summary>The id of the present session. Setting it begins a new session.</summary>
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

    /// <summary>Gives this installation a new id, so that its records count as a new player's.</summary>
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
