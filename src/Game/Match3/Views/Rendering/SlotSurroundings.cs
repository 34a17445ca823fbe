namespace VxMatch3;

/// <summary>Which of the eight cells around a cell are empty.</summary>
internal readonly record struct SlotSurroundings(
    bool Left,
    bool Right,
    bool Down,
    bool Up,
    bool UpLeft,
    bool UpRight,
    bool DownLeft,
    bool DownRight
)
{
    public static SlotSurroundings Of(TilesSlotsProvider provider, IntVector2 position)
    {
        return new SlotSurroundings(
            Left: IsEmpty(-1, 0),
            Right: IsEmpty(1, 0),
            Down: IsEmpty(0, -1),
            Up: IsEmpty(0, 1),
            UpLeft: IsEmpty(-1, 1),
            UpRight: IsEmpty(1, 1),
            DownLeft: IsEmpty(-1, -1),
            DownRight: IsEmpty(1, -1)
        );

        bool IsEmpty(int x, int y) => QuadMeshRenderer.IsEmptySlot(provider, position + new IntVector2(x, y));
    }
}
