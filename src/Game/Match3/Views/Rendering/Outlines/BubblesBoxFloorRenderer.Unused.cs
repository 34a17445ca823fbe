namespace VxMatch3;

/// <summary>
/// Draws a second ground under slates, with other pictures. The game doesn't use it: its boards have only a
/// <see cref="HiddenElementBorderRenderer"/>.
/// </summary>
public sealed class BubblesBoxFloorRenderer : HiddenElementBorderRenderer;
