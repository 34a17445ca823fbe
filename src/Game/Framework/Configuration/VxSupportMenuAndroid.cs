namespace Corvella.Framework;

/// <summary>The usual platform: it has no rating page, and lets each request find out by itself whether it gets through.</summary>
public sealed class VxSupportMenuAndroid : VxSupportMenu
{
    public override void showRateApp(string? rateProvider) { }

    public override bool isNetworkConnected() => true;
}
