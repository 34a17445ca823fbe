namespace Corvella.Backend;

/// <summary>
/// The provider without a file of services. It needs a native plug-in, which no platform has, so it is never ready.
/// </summary>
public sealed class FacebookAndroidPlugin : IFacebookProvider;
