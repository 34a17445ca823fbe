using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>The copy of one layer of a look: rubs the characters out where it is solid, inside its item's stencil.</summary>
public sealed class CharacterVisualSprite : Component
{
    /// <summary>None for a layer without a picture; not drawn until it has a stencil.</summary>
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

        // The square lies on the floor; stood up, its z is the picture's height.
        float scale = layer.visualSprite.width / sprite.Size.X;
        Rect frame = sprite.SeenFrame;
        Object.LocalPosition = layer.visualSprite.spritePosition + new Vector3(frame.Center * scale, 0);
        Object.LocalRotation = LeftHanded.AngleAxis(90, Vector3.UnitX);
        Object.LocalScale = new Vector3(frame.Width * scale, 1, frame.Height * scale);
    }

    public void SetStencilIndex(int index)
    {
        if (spriteRenderer is { Materials: [var own] })
        {
            own.Set(ModelMaterial.Stencil, index).Order = RoomCharacterScene.OrderOfPictures(index);
            spriteRenderer.Enabled = true;
        }
    }
}
