using Corvella.Engine;

namespace VxMatch3;

/// <summary>Runs actions of one board, oldest first.</summary>
/// <param name="isHoldingBoard">
/// Whether the board is busy while an action runs here. An action that never ends is then reported.
/// </param>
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
            Remove(node);
        }
    }

    /// <summary>Updates every action, also those that are added meanwhile.</summary>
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

    /// <summary>Reports an action that holds the board for too long.</summary>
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
