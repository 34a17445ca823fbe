using Corvella.Framework;

namespace VxMatch3;

/// <summary>Calls a method of the screen when the back key is pressed.</summary>
public sealed class BackKey(Action onPressed) : UILayer
{
    /// <summary>Creates a component that calls <paramref name="close"/>, with the sound of the close button.</summary>
    public static BackKey Closing(Action close) =>
        new(() =>
        {
            VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
            close();
        });

    public override void OnGoBack(NavigationManager nav) => onPressed();
}
