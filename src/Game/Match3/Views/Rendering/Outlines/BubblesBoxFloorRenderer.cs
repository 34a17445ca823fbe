namespace VxMatch3;

/// <summary>
/// A second floor that follows the slates, for a board that wants one in another set of pictures. The game doesn't use
/// it: its boards have one floor (<see cref="HiddenElementBorderRenderer"/>).
/// </summary>
public sealed class BubblesBoxFloorRenderer : HiddenElementBorderRenderer;
