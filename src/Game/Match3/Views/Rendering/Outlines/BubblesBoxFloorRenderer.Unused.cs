namespace VxMatch3;

/// <summary>Draws a second ground under slates, with other pictures. The game doesn't use this class.</summary>
public sealed class BubblesBoxFloorRenderer : HiddenElementBorderRenderer;
