namespace Corvella.Backend;

/// <summary>Asks the player for an account on a platform. This base class can't.</summary>
public class IFacebookProvider
{
    public virtual void Login(FBLoginParams loginParams) { }

    public virtual bool IsInitialized() => false;
}
