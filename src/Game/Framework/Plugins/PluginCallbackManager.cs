using System.Globalization;
using System.Text.Json;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Pairs requests to native plug-ins with their answers: a plug-in gets a number with the request and sends it back in
/// the answer, a JSON text for <see cref="OnCallCallback"/>. The game doesn't use it: a desktop has no such plug-ins.
/// </summary>
public sealed partial class PluginCallbackManager : BehaviourSingletonInit<PluginCallbackManager>
{
    private static readonly HostSlot<Counter> OfHost = new(static () => new Counter());

    private readonly Dictionary<string, CallbackDelegate> callbacks = [];

    public delegate void CallbackDelegate(Response response);

    public string RegisterCallback(CallbackDelegate callback)
    {
        string id = (++OfHost.Value!.nextCallbackId).ToString(CultureInfo.InvariantCulture);
        callbacks[id] = callback;
        return id;
    }

    /// <summary>Each callback is called once; answers that nobody waits for are ignored.</summary>
    public void OnCallCallback(string jsonMessage)
    {
        // Answers may hold receipts and tokens, which don't belong into a player's log.
        VxDebug.DebugLog($"RECEIEVED: \"{jsonMessage}\"");
        try
        {
            Response.BaseParameters? parameters = JsonSerializer.Deserialize<Response.BaseParameters>(jsonMessage);
            if (parameters?.callback_id is { } id && callbacks.Remove(id, out CallbackDelegate? callback))
            {
                callback(new Response(jsonMessage, parameters));
            }
        }
        catch (Exception)
        {
            // The next answer is heard all the same.
        }
    }

    /// <summary>Numbers are never used twice, whichever manager gives them.</summary>
    private sealed class Counter
    {
        public int nextCallbackId;
    }
}
