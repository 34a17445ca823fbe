using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>Creates the text fields of the payment screens.</summary>
internal static class PaymentField
{
    public static TextField Create(string placeholder, UiBox box, float size = 50)
    {
        TextStyle style = TextStyles.Body(size) with { AlignX = 0, Wraps = false };
        TextStyle paleStyle = style with { Color = Color.FromHex("#C4A684") };
        SceneObject hint = Widgets.Text(placeholder, paleStyle, UiBox.Fill());
        TextField field = new()
        {
            Label = new Label("", style),
            Caret = UiBox.Middle(4, size * 1.2f),
            Placeholder = hint,
            MaxLength = 512,
        };
        SceneObject caret = Ui.Node("Caret", field.Caret, new Image("ui/white") { Color = Palette.DeepBlue });
        UiBox lineBox = UiBox.Fill(left: 40, bottom: 0, right: 96, top: 0);
        SceneObject line = Ui.Node("Line", lineBox, field.Label, hint, caret);

        // The new node stays reachable as field.Object.
        _ = Ui.Node("Field " + placeholder, box, field, new Image("ui/field"), line);
        return field;
    }
}
