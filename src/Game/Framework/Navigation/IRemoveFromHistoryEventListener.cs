namespace VxMatch3;

/// <summary>A screen that wants to know when it leaves the screen stack.</summary>
public interface IRemoveFromHistoryEventListener
{
    void OnRemovedFromNavigationHistory();
}
