using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>A button that only opens a screen, or closes the top screen.</summary>
public sealed class NavigationButton : Button
{
    public NavigationButton() => Clicked = OnClick;

    public ActionType action { get; init; }

    /// <summary>The object name of the screen to open.</summary>
    public string screenName { get; init; } = "";

    public VxSoundSystem.SFXType pressSound { get; init; } = VxSoundSystem.SFXType.ButtonPress;

    public void OnClick()
    {
        if (NavigationManager.instance is not { } screens)
        {
            return;
        }

        if (action == ActionType.Pop)
        {
            VxSoundSystem.Play(pressSound);
            screens.Pop();
        }
        else if (screens.GetObjectByName(screenName) is { } screen)
        {
            screens.Push(screen.sceneObject, isModal: action == ActionType.PushModal);
            VxSoundSystem.Play(pressSound);
        }
    }

    public enum ActionType
    {
        Push = 0,
        PushModal = 1,
        Pop = 2,
    }
}
