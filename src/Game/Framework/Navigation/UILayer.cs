using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Makes a screen react to the back key.</summary>
public class UILayer : Component
{
    /// <summary>Whether the back key closes the screen.</summary>
    public bool escToGoBack { get; init; }

    public VxSoundSystem.SFXType backSound { get; init; } = VxSoundSystem.SFXType.CancelPress;

    public virtual void OnGoBack(NavigationManager nav)
    {
        if (escToGoBack)
        {
            nav.Pop();
            VxSoundSystem.Play(backSound);
        }
    }
}
