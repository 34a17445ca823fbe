using System.Numerics;

namespace Corvella.Engine;

/// <summary>A line that the player writes in, once it was clicked.</summary>
public sealed class TextField : PointerTarget
{
    private const float BlinkTime = 0.5f;

    private float blink;
    private int caret;
    private string? text;

    /// <summary>Shows the text.</summary>
    public required Label Label { get; init; }

    /// <summary>A thin picture that blinks where the next letter goes.</summary>
    public required UiBox Caret { get; init; }

    /// <summary>Seen while there is no text.</summary>
    public SceneObject? Placeholder { get; init; }

    public int MaxLength { get; set; } = 64;

    /// <summary>Which letters may be written; all if null.</summary>
    public Func<char, bool>? Filter { get; set; }

    /// <summary>What a letter is written as, such as its capital; itself if null.</summary>
    public Func<char, char>? Spelling { get; set; }

    public bool IsReadOnly { get; set; }

    /// <summary>Shows a star for each letter.</summary>
    public bool IsMasked
    {
        get;
        set
        {
            text = Text;
            field = value;
            Show();
        }
    }

    /// <summary>Where Tab leads.</summary>
    public TextField? Next { get; set; }

    /// <summary>Where Shift and Tab lead.</summary>
    public TextField? Previous { get; set; }

    /// <summary>How many letters stand before the caret.</summary>
    public int CaretPosition
    {
        get => caret;
        set
        {
            caret = Math.Clamp(value, 0, Text.Length);
            ShowCaret();
        }
    }

    /// <summary>The player has changed the text, by one letter.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Enter was pressed.</summary>
    public Action<string>? Submitted { get; set; }

    public bool HasFocus => Host.Current.Pointers.Focus == this;

    public string Text
    {
        get => text ?? Label.Text;
        set
        {
            text = value;
            caret = value.Length;
            Show();
        }
    }

    /// <summary>Takes the keyboard, with the caret at the end.</summary>
    public void Focus()
    {
        Host.Current.Pointers.SetFocus(this);
        blink = 0;
        CaretPosition = Text.Length;
    }

    protected internal override void Wake() => Show();

    protected internal override void OnDisable()
    {
        if (HasFocus)
        {
            Host.Current.Pointers.SetFocus(null);
        }
    }

    protected internal override void OnClick(PointerEvent pointer)
    {
        Host.Current.Pointers.SetFocus(this);
        if (Label.Object.Get<UiBox>() is { } box)
        {
            caret = NearestLetter(box.ToUnits(pointer.WorldPosition).X - box.Frame.Center.X);
        }

        Show();
    }

    protected internal override void Update()
    {
        if (!HasFocus)
        {
            return;
        }

        blink = Host.Current.NextInRound(blink, 2 * BlinkTime);
        ShowCaret();
    }

    internal void OnFocusLost() => Show();

    internal void Take(char typed)
    {
        blink = 0;
        switch (typed)
        {
            case EditKeys.Left:
                caret = Math.Max(0, caret - 1);
                break;
            case EditKeys.Right:
                caret = Math.Min(Text.Length, caret + 1);
                break;
            case EditKeys.Home:
                caret = 0;
                break;
            case EditKeys.End:
                caret = Text.Length;
                break;
            case EditKeys.Backspace when caret > 0:
                Replace(caret - 1, 1, "");
                break;
            case EditKeys.Delete when caret < Text.Length:
                Replace(caret, 1, "");
                break;
            case EditKeys.Enter:
                Submitted?.Invoke(Text);
                break;
            case EditKeys.Tab:
                Next?.Focus();
                break;
            case EditKeys.BackTab:
                Previous?.Focus();
                break;
            case EditKeys.Paste:
                Array.ForEach(Host.Current.Shell.Clipboard.ToCharArray(), Write);
                break;
            default:
                Write(typed);
                break;
        }
    }

    private void Write(char typed)
    {
        if (!char.IsControl(typed) && Text.Length < MaxLength && Filter?.Invoke(typed) != false)
        {
            Replace(caret, 0, (Spelling?.Invoke(typed) ?? typed).ToString());
        }
    }

    private void Replace(int at, int count, string by)
    {
        if (IsReadOnly)
        {
            return;
        }

        text = Text.Remove(at, count).Insert(at, by);
        caret = at + by.Length;
        Show();
        Changed?.Invoke(text);
    }

    private int NearestLetter(float x)
    {
        int nearest = 0;
        for (int i = 1; i <= Text.Length; i++)
        {
            if (MathF.Abs(Label.CaretX(i) - x) < MathF.Abs(Label.CaretX(nearest) - x))
            {
                nearest = i;
            }
        }

        return nearest;
    }

    private void Show()
    {
        Label.Text = IsMasked ? new string('*', Text.Length) : Text;
        Placeholder?.SetActive(Text.Length == 0);
        ShowCaret();
    }

    private void ShowCaret()
    {
        Caret.Object.SetActive(HasFocus && blink < BlinkTime);
        Caret.AnchorMin = Caret.AnchorMax = new Vector2(0.5f);
        Caret.AnchoredPosition = new Vector2(Label.CaretX(caret), 0);
    }
}
