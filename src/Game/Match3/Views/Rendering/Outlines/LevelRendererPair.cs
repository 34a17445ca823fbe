namespace VxMatch3;

/// <summary>
/// Draws an outline again when the number of its cells changes. Hides it for ever when the last cell is gone.
/// </summary>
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
