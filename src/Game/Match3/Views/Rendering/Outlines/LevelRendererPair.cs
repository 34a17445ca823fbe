namespace VxMatch3;

/// <summary>An outline that shrinks with the cells it surrounds; once they are all gone, it stays away.</summary>
public sealed class LevelRendererPair(LevelSlotsProvider levelProvider, BorderTilemapRenderer renderer)
{
    private int lastCount;
    private bool isHidden;

    public void Render()
    {
        if (isHidden)
        {
            return;
        }

        int count = levelProvider.CountColoredSlates();
        if (count == lastCount)
        {
            return;
        }

        lastCount = count;
        isHidden = count == 0;
        renderer.ShowBorder(levelProvider);
        renderer.Object.SetActive(!isHidden);
    }
}
