namespace Corvella.Backend;

/// <summary>A platform's way to ask the player for an account. This one has none.</summary>
public class IFacebookProvider
{
    public virtual void Login(FBLoginParams loginParams) { }

    public virtual bool IsInitialized() => false;
}
