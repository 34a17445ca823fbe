namespace VxMatch3;

/// <summary>Draws a picture on the rectangles that are added to it, like the strip of a conveyor belt.</summary>
public sealed class TiledSpriteRenderer : QuadMeshRenderer
{
    public void ClearAndInit(int rectangles) => InitBuffers(rectangles);
}
