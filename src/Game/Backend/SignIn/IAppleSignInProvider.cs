namespace Corvella.Backend;

/// <summary>A platform's way to ask the player for the second kind of account. This one has none.</summary>
public class IAppleSignInProvider
{
    public virtual bool isAvailable => false;

    public virtual void SignIn(Action<SignInResponse> onComplete) { }

    /// <summary>How a sign-in ended that the player can also break off.</summary>
    public sealed class SignInResponse : FBLoginResponse
    {
        public bool cancelled { get; set; }
    }
}
