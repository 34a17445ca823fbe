using Corvella.Framework;

namespace Corvella.Backend;

/// <summary>Holds the provider of the second kind of account; where it is available, the player gets a choice.</summary>
public sealed class VxAppleSignIn : BehaviourSingleton<VxAppleSignIn>
{
    public IAppleSignInProvider signInProvider = new();

    public bool isAvailable => signInProvider.isAvailable;

    public void SignIn(Action<IAppleSignInProvider.SignInResponse> onComplete) => signInProvider.SignIn(onComplete);
}
