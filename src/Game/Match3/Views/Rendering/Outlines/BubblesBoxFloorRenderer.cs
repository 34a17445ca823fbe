namespace VxMatch3;

/// <summary>A second floor that follows the slates, for a board that wants one in another set of pictures.</summary>
public sealed class BubblesBoxFloorRenderer : HiddenElementBorderRenderer;
