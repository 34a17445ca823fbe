using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>One layer of an item's variation. It grows from its pivot.</summary>
public sealed class VisualSprite : Component
{
    public GraphicsSceneConfig.VisualSprite visualSprite { get; private set; } = null!;

    /// <summary>Null for a layer without a picture.</summary>
    public SpriteRenderer? spriteRenderer { get; private set; }

    public SceneObject pivotTransform { get; } = new("pivot");

    public SceneObject spriteTransform { get; } = new("sprite");

    public void Init(GraphicsSceneConfig.VisualSprite data)
    {
        visualSprite = data;
        pivotTransform.SetParent(Object);
        spriteTransform.SetParent(pivotTransform);
        ResetPositions();
        if (data.sprite is not { } sprite)
        {
            return;
        }

        spriteRenderer = spriteTransform.Add(new SpriteRenderer { Sprite = sprite, SortingOrder = data.depth });
        float scale = data.width / sprite.WorldSize.X;
        spriteTransform.LocalScale = new Vector3(scale, scale, 1);

        float spriteRatio = sprite.Size.X / sprite.Size.Y;
        float layerRatio = Math.Abs((float)data.width / data.height);

        // False for a layer without a size, whose ratio is NaN.
        bool hasSameRatio = Math.Abs(spriteRatio - layerRatio) <= 0.01f;
        if (!hasSameRatio)
        {
            Host.Current.Log.Error($"{data.spriteName} WRONG ASPECT RATIO {spriteRatio} {layerRatio}");
        }
    }

    public void ResetVisually()
    {
        pivotTransform.LocalScale = Vector3.One;
        spriteRenderer?.Color = Color.White;
        ResetPositions();
    }

    public void ResetPositions()
    {
        pivotTransform.LocalPosition = visualSprite.pivotPosition;
        spriteTransform.LocalPosition = visualSprite.spritePosition - visualSprite.pivotPosition;
    }
}
