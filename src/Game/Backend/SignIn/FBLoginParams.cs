namespace Corvella.Backend;

/// <summary>The parameters of a sign-in, and the callback for its result.</summary>
public sealed class FBLoginParams
{
    public Action<FBLoginResponse>? onComplete;
    public bool isPublishPermissionLogin;
    public string? scope;
}
