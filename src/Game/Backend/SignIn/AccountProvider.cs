namespace Corvella.Backend;

/// <summary>Signs in on a desktop, with the account in the file of services.</summary>
public sealed class AccountProvider(string account) : IFacebookProvider
{
    public override void Login(FBLoginParams loginParams) =>
        loginParams.onComplete?.Invoke(new FBLoginResponse { user_id = account });

    public override bool IsInitialized() => true;
}
