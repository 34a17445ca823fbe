namespace Corvella.Backend;

/// <summary>The desktop's sign-in: the account is the secret in the file of services.</summary>
public sealed class AccountProvider(string account) : IFacebookProvider
{
    public override void Login(FBLoginParams loginParams) =>
        loginParams.onComplete?.Invoke(new FBLoginResponse { user_id = account });

    public override bool IsInitialized() => true;
}
