using Corvella.Engine;
using ProtoModels;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <summary>
/// Asks for the ranks of a range of invented players, for developers. The game doesn't use this class.
/// </summary>
public sealed class PlayerPositionRequestTest : Component
{
    public int startPid;
    public int endPid;

    private OnComplete? onPopulationComplete;

    public delegate void OnComplete();

    public void GetPlayerPositionList(OnComplete? onComplete)
    {
        onPopulationComplete = onComplete;
        PlayerPositions positions = new();
        for (long pid = startPid; pid <= endPid; pid++)
        {
            positions.players.Add(new PlayerPositions.PlayerPosition { playerId = $"{pid}" });
        }

        GetPlayerPositionsRequest request = new();
        request.AddData(positions);
        VxServerRequestsBackend.instance?.GetPlayerPositionList(request, OnRequestComplete);
    }

    public void OnRequestComplete(ServerRequest request)
    {
        OnComplete? onComplete = onPopulationComplete;
        onPopulationComplete = null;
        onComplete?.Invoke();
    }
}
