namespace VxMatch3;

/// <summary>A screen that is told when it was removed from the screen stack.</summary>
public interface IRemoveFromHistoryEventListener
{
    void OnRemovedFromNavigationHistory();
}
