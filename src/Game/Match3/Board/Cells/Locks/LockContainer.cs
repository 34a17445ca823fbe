namespace VxMatch3;

/// <summary>The locks of one board action or touch effect, released together when it ends.</summary>
public sealed class LockContainer
{
    private List<Lock>? locks;

    public Lock NewLock()
    {
        Lock newLock = new();
        locks ??= new List<Lock>(1);
        locks.Add(newLock);
        return newLock;
    }

    public void UnlockAll()
    {
        for (int i = 0; i < locks?.Count; i++)
        {
            locks[i].UnlockAll();
        }
    }

    public void UnlockAllAndSaveToTemporaryList()
    {
        for (int i = 0; i < locks?.Count; i++)
        {
            locks[i].UnlockAllAndSaveToTemporaryList();
        }
    }

    public void LockTemporaryListAndClear()
    {
        for (int i = 0; i < locks?.Count; i++)
        {
            locks[i].LockTemporaryListAndClear();
        }
    }
}
