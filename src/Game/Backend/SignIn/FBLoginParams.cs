namespace Corvella.Backend;

/// <summary>What a sign-in asks for, and who gets its answer.</summary>
public sealed class FBLoginParams
{
    public Action<FBLoginResponse>? onComplete;
    public bool isPublishPermissionLogin;
    public string? scope;
}
