using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <summary>Sends queued requests, a few at a time. The game doesn't use this class.</summary>
public sealed class VxRequestLimitter : BehaviourSingleton<VxRequestLimitter>
{
    public int requestLimit = 4;

    private readonly List<ServerRequest?> pendingRequests = [];
    private readonly List<RunningRequest> runningRequests = [];
    private readonly List<RunningRequest> stepped = [];
    private int nextUnusedId;

    public void Add(ServerRequest? request) => pendingRequests.Add(request);

    public int GetGroupId() => nextUnusedId++;

    public void StopRequest(ServerRequest? request)
    {
        if (request is null)
        {
            return;
        }

        bool wasStopped = Stop(other => other == request);
        if (wasStopped)
        {
            request.onComplete = null;
        }
    }

    public void StopRequestsWithGroup(int groupId) => Stop(request => request?.groupId == groupId);

    protected override void Update()
    {
        // Continue the running requests. The loop uses a copy, because a callback may stop other requests.
        stepped.AddRange(runningRequests);
        for (int i = stepped.Count - 1; i >= 0; i--)
        {
            RunningRequest running = stepped[i];
            bool wasStopped = !runningRequests.Contains(running);
            if (wasStopped)
            {
                continue;
            }

            bool hasEnded = !Routine.Step(running.query);
            if (hasEnded)
            {
                runningRequests.Remove(running);
                running.request.onComplete?.Invoke(running.request);
            }
        }

        stepped.Clear();

        // Start queued requests.
        while (runningRequests.Count < requestLimit && pendingRequests.Count > 0)
        {
            ServerRequest? next = pendingRequests[0];
            if (next is not null)
            {
                runningRequests.Add(new RunningRequest(next.RequestCoroutine(), next));
            }

            pendingRequests.RemoveAt(0);
        }
    }

    /// <summary>Removes the selected requests. Returns whether there were any.</summary>
    private bool Stop(Predicate<ServerRequest?> isSelected)
    {
        int pendingCount = pendingRequests.RemoveAll(isSelected);
        int runningCount = runningRequests.RemoveAll(running => isSelected(running.request));
        return pendingCount + runningCount > 0;
    }

    /// <summary>A request that is being sent.</summary>
    private sealed record RunningRequest(IEnumerator query, ServerRequest request);
}
