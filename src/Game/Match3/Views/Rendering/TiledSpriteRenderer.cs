namespace VxMatch3;

/// <summary>Draws a picture on rectangles that its user lays, like the strips of a conveyor belt.</summary>
public sealed class TiledSpriteRenderer : QuadMeshRenderer
{
    public void ClearAndInit(int rectangles) => InitBuffers(rectangles);
}
