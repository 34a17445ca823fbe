using System.Diagnostics;

namespace Corvella.Engine;

/// <summary>
/// Lets the owner of large pictures say when they are in memory. It concerns a picture's whole page; one that is drawn
/// without being asked for is loaded all the same, while the frame waits.
/// </summary>
public static class SpriteMemory
{
    /// <summary>More would only lie about, and double the memory that a room needs while it comes.</summary>
    private const int PagesAhead = 2;

    private static readonly TimeSpan LoadingInAStep = TimeSpan.FromMilliseconds(4);

    /// <summary>Starts to read the picture on another thread.</summary>
    public static void ReadAhead(this Sprite sprite)
    {
        if (Host.Current.HasPictures)
        {
            (sprite.Texture as PageTexture)?.Prepare(Host.Current.ScreenSize);
        }
    }

    /// <summary>Brings pictures to the graphics card, so few in a step that no frame is late; yields the share that is there.</summary>
    public static IEnumerable<float> Load(IReadOnlyList<Sprite> sprites)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < sprites.Count && Host.Current.HasPictures; i++)
        {
            for (int next = i; next < Math.Min(i + PagesAhead, sprites.Count); next++)
            {
                sprites[next].ReadAhead();
            }

            while (sprites[i].Texture is PageTexture { Owner: null } page)
            {
                sprites[i].ReadAhead();
                if (page.IsReadAhead && Stopwatch.GetElapsedTime(start) < LoadingInAStep)
                {
                    Host.Current.Upload(page);
                }
                else
                {
                    yield return (float)i / sprites.Count;
                    start = Stopwatch.GetTimestamp();
                }
            }
        }

        if (Host.Current.HasPictures)
        {
            NativeHeap.GiveGapsBack();
        }
    }

    public static void Release(this Sprite sprite) => (sprite.Texture as PageTexture)?.Release();
}
