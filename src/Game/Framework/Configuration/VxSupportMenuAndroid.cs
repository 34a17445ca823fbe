namespace Corvella.Framework;

/// <summary>
/// The platform that is used unless another is set. It has no rating page, and always reports a network: each request
/// then finds out by itself.
/// </summary>
public sealed class VxSupportMenuAndroid : VxSupportMenu
{
    public override void showRateApp(string? rateProvider) { }

    public override bool isNetworkConnected() => true;
}
