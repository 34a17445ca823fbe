namespace Corvella.Engine;

/// <summary>What all triangles of one draw call have in common.</summary>
internal record struct DrawState(Texture Texture, Rect? Clip, MaskRole MaskRole);
