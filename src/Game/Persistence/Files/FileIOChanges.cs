using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Persistence;

/// <summary>Makes every store load its file again after the cloud sync has settled a conflict.</summary>
public sealed class FileIOChanges : SingletonInit<FileIOChanges>
{
    private const string ConflictResolved = "MessageConflictResolved";

    public delegate void OnDataChangedDelegate();

    public event OnDataChangedDelegate? onDataChanged;

    public override void Init()
    {
        if (VxNotificationCenter.instance is { } bus)
        {
            bus.onMessage += OnMessage;
        }
    }

    /// <summary>Subscribes a callback, however often it is handed over, once.</summary>
    public void OnChange(OnDataChangedDelegate callback)
    {
        onDataChanged -= callback;
        onDataChanged += callback;
    }

    public void OnMessage(string message)
    {
        if (message == ConflictResolved)
        {
            ReloadModels();
        }
    }

    /// <summary>A store that fails must not keep the later ones on their old models, which they would save again.</summary>
    public void ReloadModels()
    {
        Host.Current.Log.Info("Reload Models");
        foreach (OnDataChangedDelegate callback in Delegate.EnumerateInvocationList(onDataChanged))
        {
            try
            {
                callback();
            }
            catch (Exception error)
            {
                Host.Current.Log.Error($"A store can't load its file again: {error}");
            }
        }
    }
}
