using Corvella.Engine;

namespace VxMatch3;

/// <summary>Runs the actions of one board, oldest first; as long as it holds any, the board counts as busy.</summary>
/// <param name="isHoldingBoard">The board waits for these actions, so one that never ends is reported.</param>
public sealed class ActionManager(bool isHoldingBoard = true)
{
    private const float LongestUsualRun = 15;

    private readonly LinkedList<BoardAction> actions = new();
    private readonly Stack<LinkedListNode<BoardAction>> spareNodes = new();

    public int ActionCount => actions.Count;

    /// <summary>The running actions, oldest first.</summary>
    public IEnumerable<BoardAction> RunningActions => actions;

    /// <summary>Appends the action and runs its first step at once, with no time elapsed.</summary>
    public void AddAction(BoardAction action)
    {
        LinkedListNode<BoardAction> node = spareNodes.TryPop(out LinkedListNode<BoardAction>? spare)
            ? spare
            : new(action);
        node.Value = action;
        actions.AddLast(node);
        if (!action.isStarted)
        {
            action.OnStart(this);
        }

        if (action.isAlive)
        {
            action.OnUpdate(0);
        }

        if (!action.isAlive)
        {
            Remove(actions.Find(action)!);
        }
    }

    /// <summary>One step of every action, those included that are added on the way.</summary>
    public void OnUpdate(float deltaTime)
    {
        LinkedListNode<BoardAction>? node = actions.First;
        while (node is not null)
        {
            BoardAction action = node.Value;
            if (!action.isStarted)
            {
                action.OnStart(this);
            }

            if (action.isAlive)
            {
                action.OnUpdate(deltaTime);
                Watch(action, deltaTime);
            }

            LinkedListNode<BoardAction>? next = node.Next;
            if (!action.isAlive)
            {
                Remove(node);
            }

            node = next;
        }
    }

    private void Remove(LinkedListNode<BoardAction> node)
    {
        actions.Remove(node);
        OnActionRemoved(node.Value);
        node.Value = null!;
        spareNodes.Push(node);
    }

    private static void OnActionRemoved(BoardAction action) => action.lockContainer.UnlockAll();

    private void Watch(BoardAction action, float deltaTime)
    {
        if (action.isWaitingForPlayer)
        {
            return;
        }

        bool wasUsual = action.age <= LongestUsualRun;
        action.age += deltaTime;
        if (isHoldingBoard && wasUsual && action.age > LongestUsualRun)
        {
            Host.Current.Log.Error($"{action.GetType().Name} has run for {LongestUsualRun} s and holds the board.");
        }
    }
}
