namespace VxMatch3;

/// <summary>
/// Draws an outline again when the number of its cells changes, and hides it for ever when the last cell is gone.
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

        int cellCount = levelProvider.CountColoredSlates();
        if (cellCount == lastCount)
        {
            return;
        }

        lastCount = cellCount;
        isHidden = cellCount == 0;
        renderer.ShowBorder(levelProvider);
        renderer.Object.SetActive(!isHidden);
    }
}
