using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Persistence;

/// <summary>Makes the game load its save files again after the cloud sync has changed them.</summary>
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

    /// <summary>Registers a callback. Registering it again has no effect.</summary>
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

    /// <summary>
    /// Calls all callbacks, even if one fails. Otherwise, a class could keep its old data and save it over the new
    /// file.
    /// </summary>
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
