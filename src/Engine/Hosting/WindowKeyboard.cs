using System.Text;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Turns the window's keys into typed text and the back key, in the order in which they were pressed.</summary>
internal sealed class WindowKeyboard(InputState state)
{
    private static readonly KeyboardKey[] Repeating =
    [
        KeyboardKey.Backspace,
        KeyboardKey.Delete,
        KeyboardKey.Left,
        KeyboardKey.Right,
    ];

    private readonly Queue<KeyboardKey> unread = [];
    private bool hasControl;
    private bool hasShift;

    /// <summary>True when a key went down.</summary>
    public bool Poll()
    {
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            unread.Enqueue((KeyboardKey)key);
        }

        bool isUsed = unread.Count > 0;
        while (unread.TryDequeue(out KeyboardKey key))
        {
            Press(key);
        }

        foreach (KeyboardKey key in Repeating)
        {
            if (Raylib.IsKeyPressedRepeat(key))
            {
                Press(key);
            }
        }

        while (TypeLetter()) { }

        LookAtModifiers();
        return isUsed;
    }

    private bool IsDown(KeyboardKey left, KeyboardKey right) => IsDown(left) || IsDown(right);

    /// <summary>Not yet for the keys before it: a Tab and the capital after it may come in one frame.</summary>
    private bool IsDown(KeyboardKey key) => Raylib.IsKeyDown(key) && !unread.Contains(key);

    private void LookAtModifiers()
    {
        hasControl =
            IsDown(KeyboardKey.LeftControl, KeyboardKey.RightControl)
            || IsDown(KeyboardKey.LeftSuper, KeyboardKey.RightSuper);
        hasShift = IsDown(KeyboardKey.LeftShift, KeyboardKey.RightShift);
    }

    /// <summary>A modifier holds for the key after it, although a quick hand has let go of it by the time that is read.</summary>
    private void Press(KeyboardKey key)
    {
        switch (key)
        {
            case KeyboardKey.LeftControl or KeyboardKey.RightControl or KeyboardKey.LeftSuper or KeyboardKey.RightSuper:
                hasControl = true;
                break;
            case KeyboardKey.LeftShift or KeyboardKey.RightShift:
                hasShift = true;
                break;
            default:
                Type(key);
                LookAtModifiers();
                break;
        }
    }

    private void Type(KeyboardKey key)
    {
        if (key == KeyboardKey.Escape)
        {
            state.PressBack();
        }
        else if (EditKeyOf(key) is { } editKey)
        {
            state.Type(editKey.ToString());
        }
        else if (key is < KeyboardKey.Escape or (>= KeyboardKey.Kp0 and <= KeyboardKey.KpAdd))
        {
            // Letters wait in a queue of their own: each is taken when its key comes up in the other.
            TypeLetter();
        }
    }

    private bool TypeLetter()
    {
        int rune = Raylib.GetCharPressed();
        if (rune != 0)
        {
            state.Type(new Rune(rune).ToString());
        }

        return rune != 0;
    }

    private char? EditKeyOf(KeyboardKey key) =>
        key switch
        {
            KeyboardKey.Backspace => EditKeys.Backspace,
            KeyboardKey.Delete => EditKeys.Delete,
            KeyboardKey.Left => EditKeys.Left,
            KeyboardKey.Right => EditKeys.Right,
            KeyboardKey.Home => EditKeys.Home,
            KeyboardKey.End => EditKeys.End,
            KeyboardKey.Enter or KeyboardKey.KpEnter => EditKeys.Enter,
            KeyboardKey.Tab => hasShift ? EditKeys.BackTab : EditKeys.Tab,
            KeyboardKey.V when hasControl => EditKeys.Paste,
            KeyboardKey.Insert when hasShift => EditKeys.Paste,
            _ => null,
        };
}
