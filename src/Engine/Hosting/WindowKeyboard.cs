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

    private bool hasControl;
    private bool hasShift;

    public void Poll()
    {
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            Press((KeyboardKey)key);
        }

        foreach (KeyboardKey key in Repeating)
        {
            if (Raylib.IsKeyPressedRepeat(key))
            {
                Press(key);
            }
        }

        while (TypeLetter()) { }

        // Asked last: a quick hand has let go of these by the time that its keys are read.
        hasControl =
            IsDown(KeyboardKey.LeftControl, KeyboardKey.RightControl)
            || IsDown(KeyboardKey.LeftSuper, KeyboardKey.RightSuper);
        hasShift = IsDown(KeyboardKey.LeftShift, KeyboardKey.RightShift);
    }

    private static bool IsDown(KeyboardKey left, KeyboardKey right) =>
        Raylib.IsKeyDown(left) || Raylib.IsKeyDown(right);

    private void Press(KeyboardKey key)
    {
        hasControl |=
            key
                is KeyboardKey.LeftControl
                    or KeyboardKey.RightControl
                    or KeyboardKey.LeftSuper
                    or KeyboardKey.RightSuper;
        hasShift |= key is KeyboardKey.LeftShift or KeyboardKey.RightShift;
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
