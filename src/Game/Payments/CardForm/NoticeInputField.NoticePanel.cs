using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

public sealed partial class NoticeInputField
{
    /// <summary>Shows whether a field's text is right, by a mark in the field and a message below it.</summary>
    public sealed class NoticePanel : BaseCell
    {
        private readonly SceneObject gob_w = Looks.Icon("ui/mark-wrong", UiBox.Right(60, 60, left: 26));
        private readonly SceneObject gob_r = Looks.Icon("ui/mark-right", UiBox.Right(60, 60, left: 26));
        private readonly Label text_desc = new(
            "",
            TextStyles.OnCream(34) with
            {
                Color = Color.FromHex("#C22634"),
                AlignX = 0,
            }
        );

        internal NoticePanel(SceneObject field)
            : base(Ui.Node("Notice", UiBox.Fill()))
        {
            gob_w.SetParent(Object);
            gob_r.SetParent(Object);
            Looks.Text(text_desc, UiBox.BottomLeft(820, 44, right: 12, up: -44)).SetParent(Object);
            Clear();
            Object.SetParent(field);
        }

        public bool ShowsWrong => activeSelf && gob_w.ActiveSelf;

        /// <summary>Marks the text as wrong.</summary>
        public void SetW(string text) => Show(text, isRight: false);

        /// <summary>Marks the text as right.</summary>
        public void SetR(string text) => Show(text, isRight: true);

        public void Clear() => activeSelf = false;

        private void Show(string text, bool isRight)
        {
            text_desc.Text = text;
            gob_w.SetActive(!isRight);
            gob_r.SetActive(isRight);
            activeSelf = true;
        }
    }
}
