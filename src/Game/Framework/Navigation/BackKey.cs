using Corvella.Framework;

namespace VxMatch3;

/// <summary>Calls a method when the back key is pressed, for a screen that must do more than close.</summary>
public sealed class BackKey(Action pressed) : UILayer
{
    /// <summary>Creates one that closes the screen with the sound of the close button.</summary>
    public static BackKey Closing(Action close) =>
        new(() =>
        {
            VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
            close();
        });

    public override void OnGoBack(NavigationManager nav) => pressed();
}
