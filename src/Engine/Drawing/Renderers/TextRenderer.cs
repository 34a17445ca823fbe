using System.Numerics;

namespace Corvella.Engine;

/// <summary>Shows a text at its object's position. 100 canvas units of the text are one world unit.</summary>
public sealed class TextRenderer : Renderer
{
    private readonly TextLayout layout = new();

    public string Text
    {
        get => layout.Text;
        set => layout.Text = value;
    }

    public TextStyle Style
    {
        get => layout.Style;
        set => layout.Style = value;
    }

    /// <summary>Multiplies the style's colours. Its opacity fades text, outline and shadow together.</summary>
    public Color Color { get; set; } = Color.White;

    protected internal override void Draw(DrawList list)
    {
        if (Color.A > 0)
        {
            const float Unit = 1 / Sprite.UnitsPerWorldUnit;
            Matrix4x4 transform = Matrix4x4.CreateScale(Unit, Unit, 1) * Object.WorldMatrix;
            list.Draw(layout, transform, Color);
        }
    }
}
