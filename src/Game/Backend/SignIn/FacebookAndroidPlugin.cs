namespace Corvella.Backend;

/// <summary>Holds the place of a native plug-in that no platform brings yet: it is never ready.</summary>
public sealed class FacebookAndroidPlugin : IFacebookProvider;
