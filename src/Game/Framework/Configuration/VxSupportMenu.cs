using System.Net.NetworkInformation;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>What the game asks of the platform that it runs on: a store's rating page, and whether there is a network.</summary>
public class VxSupportMenu
{
    private static readonly HostSlot<VxSupportMenu> OfHost = new(static () => new VxSupportMenuAndroid());

    /// <summary>A platform that has more to offer puts its own here at start-up.</summary>
    public static VxSupportMenu instance
    {
        get => OfHost.Value!;
        set => OfHost.Value = value;
    }

    /// <summary>Whether there is a page to show; nobody is asked for a rating that can't be given.</summary>
    public virtual bool canRateApp(string? rateProvider) => false;

    public virtual void showRateApp(string? rateProvider) => VxDebug.DebugLog("show rate");

    public virtual bool isNetworkConnected()
    {
        try
        {
            return NetworkInterface.GetIsNetworkAvailable();
        }
        catch (NetworkInformationException)
        {
            return false;
        }
    }
}
