namespace Corvella.Backend;

/// <summary>The kinds of account.</summary>
public enum LoginProvider
{
    FacebookLogin = 0,
    AppleLogin = 1,
}
