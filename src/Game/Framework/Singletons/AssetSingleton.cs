using System.Reflection;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A data asset of which there is one, loaded by its class's full name at the first access.</summary>
public abstract class AssetSingleton<T>
    where T : AssetSingleton<T>
{
    private static readonly HostSlot<State> OfHost = new(() => new State());

    /// <summary>Null when the asset is missing; it is looked for only once.</summary>
    public static T? instance
    {
        get
        {
            State state = OfHost.Value!;
            if (!state.DidTryToLoad)
            {
                state.DidTryToLoad = true;
                string name = typeof(T).GetCustomAttribute<AssetNameAttribute>()?.Name ?? typeof(T).FullName!;
                Host.Current.Log.Info($"Loading singleton from {name}");
                state.Instance = Host.Current.Assets.Load<T>(name);
                state.Instance?.UpdateData();
            }

            return state.Instance;
        }
    }

    /// <summary>Called once after the asset was loaded.</summary>
    protected virtual void UpdateData() { }

    /// <summary>What one host knows of the asset.</summary>
    private sealed class State
    {
        public bool DidTryToLoad { get; set; }

        public T? Instance { get; set; }
    }
}
