namespace Corvella.Backend;

/// <summary>Asks the player for the second kind of account on a platform. This base class can't.</summary>
public class IAppleSignInProvider
{
    public virtual bool isAvailable => false;

    public virtual void SignIn(Action<SignInResponse> onComplete) { }

    /// <summary>The result of a sign-in that the player can cancel.</summary>
    public sealed class SignInResponse : FBLoginResponse
    {
        public bool cancelled { get; set; }
    }
}
