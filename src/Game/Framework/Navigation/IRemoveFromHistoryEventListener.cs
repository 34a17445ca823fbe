namespace VxMatch3;

/// <summary>A screen that does something when it is removed from the screen stack.</summary>
public interface IRemoveFromHistoryEventListener
{
    void OnRemovedFromNavigationHistory();
}
