namespace Corvella.Engine;

/// <summary>The settings that all triangles of one draw call share.</summary>
internal record struct DrawState(Texture Texture, Rect? Clip, MaskRole MaskRole);
