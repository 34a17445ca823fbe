namespace VxMatch3;

/// <summary>Draws the soil under grass with other pictures. The game doesn't use this class.</summary>
public sealed class BubblesBoxFloorRenderer : HiddenElementBorderRenderer;
