using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>A screen that answers the back key.</summary>
public class UILayer : Component
{
    /// <summary>The back key closes the screen.</summary>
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
