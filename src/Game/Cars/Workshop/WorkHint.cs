using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>A few words at the window's foot that say what a tool wants; Tack's lines cover them.</summary>
internal sealed class WorkHint
{
    private readonly Label label = new("", TextStyles.OnColor(48, Palette.Dusk) with { SmallestSize = 0 });
    private readonly UiBox box;

    public WorkHint(string text = "", float up = 92)
    {
        box = UiBox.Bottom(0, 76, up);
        Object = Looks.Caption(label, box);
        Show(text);
    }

    public SceneObject Object { get; }

    /// <summary>No text takes it away.</summary>
    public void Show(string text)
    {
        label.Text = text;
        box.SizeDelta = box.SizeDelta with { X = label.TextSize.X + 90 };
        Object.SetActive(text != "");
    }
}
