using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>A copy of one layer of a variation. It erases the characters inside the item's stencil.</summary>
public sealed class CharacterVisualSprite : Component
{
    /// <summary>Null for a layer without a picture. Disabled until <see cref="SetStencilIndex"/>.</summary>
    public ModelRenderer? spriteRenderer { get; private set; }

    public void Init(VisualSprite layer, ModelMaterial material)
    {
        if (layer.spriteRenderer?.Sprite is not { } sprite)
        {
            return;
        }

        Rect region = sprite.Region;
        ModelMaterial own = material
            .Copy()
            .Set("picture", sprite.Texture)
            .Set("region", new Vector4(region.Left, region.Bottom, region.Width, region.Height));
        spriteRenderer = Object.Add(new ModelRenderer(ModelMesh.Square, own) { Enabled = false });

        // The square lies flat, so it is turned upright. Its z is the picture's height.
        float scale = layer.visualSprite.width / sprite.Size.X;
        Rect frame = sprite.SeenFrame;
        Object.LocalPosition = layer.visualSprite.spritePosition + new Vector3(frame.Center * scale, 0);
        Object.LocalRotation = LeftHanded.AngleAxis(90, Vector3.UnitX);
        Object.LocalScale = new Vector3(frame.Width * scale, 1, frame.Height * scale);
    }

    public void SetStencilIndex(int index)
    {
        if (spriteRenderer is null)
        {
            return;
        }

        ModelMaterial material = spriteRenderer.Materials[0];
        material.Set(ModelMaterial.Stencil, index);
        material.Order = RoomCharacterScene.OrderOfPictures(index);
        spriteRenderer.Enabled = true;
    }
}
