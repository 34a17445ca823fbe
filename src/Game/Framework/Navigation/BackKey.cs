using Corvella.Framework;

namespace VxMatch3;

/// <summary>Answers the back key for a screen that has more to do than to close.</summary>
public sealed class BackKey(Action pressed) : UILayer
{
    /// <summary>Does what the screen's close button does, with that button's sound.</summary>
    public static BackKey Closing(Action close) =>
        new(() =>
        {
            VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
            close();
        });

    public override void OnGoBack(NavigationManager nav) => pressed();
}
