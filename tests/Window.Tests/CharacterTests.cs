using System.Numerics;
using Corvella.Engine;
using Corvella.Rooms;
using Corvella.Window.Tests.Playing;
using SkiaSharp;

namespace Corvella.Window.Tests;

/// <summary>The characters in a real window: what hides them, and their first frames.</summary>
[Collection(OwnWindow.Collection)]
public sealed class CharacterTests
{
    [Fact]
    public void The_table_hides_Posy_only_when_she_is_behind_it_and_faded_characters_are_not_redrawn()
    {
        using SteppedHome home = new(540, 960);
        home.Show(afterSeconds: 2);
        Assert.True(home.Show(afterSeconds: 0.1f));
        home.Show(afterSeconds: 20);
        home.Room.SetCharacterAlpha(0);
        home.Show(afterSeconds: 1);
        Assert.False(home.Show(afterSeconds: 0.1f));

        // Both places are seen at the same point of the picture, since they lie on one line of sight.
        Vector3 tableTop = new(2.13f, 0.5f, 2.3f);
        Vector3 away = home.Room.characterScene!.worldCamera!.Forward * 1.6f;
        SKColor bare = ColorAt(tableTop, home);
        Assert.Equal(bare, ColorWithPosyAt(tableTop + away, home));
        Assert.NotEqual(bare, ColorWithPosyAt(tableTop - away, home));
    }

    [Fact]
    public void The_first_picture_of_the_characters_is_spread_over_a_few_frames_and_comes_even_if_nothing_moves()
    {
        using SteppedHome home = new(540, 960);
        Camera camera = home.Room.characterScene!.worldCamera!;
        home.Show(afterSeconds: 2);
        Assert.True(camera.MayBeginLate);
        for (int frames = 0; frames < 12; frames++)
        {
            home.Show(afterSeconds: 0);
        }

        Assert.False(camera.MayBeginLate);
    }

    /// <summary>Puts Posy's waist at a point, and returns the colour that is seen there.</summary>
    private static SKColor ColorWithPosyAt(Vector3 waist, SteppedHome home)
    {
        CharacterAvatar posy = home.Room.animationPlayer!.GetAvatar("posy")!;
        posy.SetPosition(waist - new Vector3(0, 0.35f, 0));
        home.Room.SetCharacterAlpha(1);
        return ColorAt(waist, home);
    }

    private static SKColor ColorAt(Vector3 point, SteppedHome home)
    {
        Vector2 inPicture = home.Room.characterScene!.offset.ToLocal(point).AsVector2();
        Vector3 onScreen = Camera.Main!.WorldToScreen(home.Room.PSDToWorldPoint(inPicture));
        using SKBitmap seen = OwnWindow.Look(home.Host);
        return seen.GetPixel((int)onScreen.X, seen.Height - (int)onScreen.Y);
    }
}
