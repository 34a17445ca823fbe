namespace Corvella.Framework;

/// <summary>
/// The default platform, in spite of the name. It always reports a network, because each request notices by itself if
/// there is none.
/// </summary>
public sealed class VxSupportMenuAndroid : VxSupportMenu
{
    public override void showRateApp(string? rateProvider) { }

    public override bool isNetworkConnected() => true;
}
