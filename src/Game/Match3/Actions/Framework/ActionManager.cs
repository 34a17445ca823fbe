using Corvella.Engine;

namespace VxMatch3;

/// <summary>Runs actions of a board, in the order in which they were added.</summary>
/// <param name="isHoldingBoard">
/// Whether the board waits for these actions. If so, an action that takes too long is reported.
/// </param>
public sealed class ActionManager(bool isHoldingBoard = true)
{
    private const float MaxUsualDuration = 15;

    private readonly LinkedList<BoardAction> actions = new();

    /// <summary>Nodes of ended actions, which new actions use again.</summary>
    private readonly Stack<LinkedListNode<BoardAction>> spareNodes = new();

    public int ActionCount => actions.Count;

    public IEnumerable<BoardAction> RunningActions => actions;

    /// <summary>Adds an action and runs its first step at once, with a step time of 0.</summary>
    public void AddAction(BoardAction action)
    {
        LinkedListNode<BoardAction> node = spareNodes.Count > 0 ? spareNodes.Pop() : new(action);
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

    /// <summary>Updates all actions, including those that are added during the update.</summary>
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
                UpdateAge(action, deltaTime);
            }

            // The update may have added the next action.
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

    /// <summary>Counts an action's time, and reports the action once if it takes too long.</summary>
    private void UpdateAge(BoardAction action, float deltaTime)
    {
        if (action.isWaitingForPlayer)
        {
            return;
        }

        float previousAge = action.age;
        action.age += deltaTime;
        bool hasJustExceededMax = previousAge <= MaxUsualDuration && action.age > MaxUsualDuration;
        if (isHoldingBoard && hasJustExceededMax)
        {
            Host.Current.Log.Error($"{action.GetType().Name} has run for {MaxUsualDuration} s and holds the board.");
        }
    }
}
