using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Shows a few words without a button. Unused: the game shows a <see cref="Dialog"/>.</summary>
public sealed class ScreenMessagePanel : Component
{
    private readonly ScreenMessage message = ScreenMessage.Create();

    /// <summary>Creates a hidden panel. The caller must add its Object to a screen.</summary>
    public static ScreenMessagePanel Create()
    {
        ScreenMessagePanel panel = new();
        Ui.Node("Message", UiBox.Fill(), panel, panel.message.Object).SetActive(false);
        return panel;
    }

    public void Play(string text)
    {
        VxUtil.Show(this);
        message.Init(this, text);
        message.Play();
    }

    public void OnAnimationEnd() => VxUtil.Hide(this);
}
