using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>
/// Where a screen shows a few words that need no answer. The game doesn't use it: it tells things in a
/// <see cref="MessageDialog"/>.
/// </summary>
public sealed class ScreenMessagePanel : Component
{
    private readonly ScreenMessage message = ScreenMessage.Create();

    /// <summary>Hidden until it is played; its object goes on the screen.</summary>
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
