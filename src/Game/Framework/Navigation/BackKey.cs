namespace VxMatch3;

/// <summary>Answers the back key for a screen that has more to do than to close.</summary>
public sealed class BackKey(Action pressed) : UILayer
{
    public override void OnGoBack(NavigationManager nav) => pressed();
}
