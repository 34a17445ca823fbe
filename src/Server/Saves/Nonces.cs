namespace Corvella.Server;

/// <summary>
/// Words that are good for one request. Anybody may ask for them, so only the latest are remembered; and only in
/// memory, since a game whose nonce is forgotten just tries again.
/// </summary>
public sealed class Nonces(TimeProvider clock, int mostOutstanding = 50_000)
{
    private readonly Lock turn = new();
    private readonly Dictionary<Guid, DateTimeOffset> outstanding = [];
    private readonly Queue<Guid> latest = [];

    public string Give()
    {
        Guid nonce = Guid.ParseExact(ServerSettings.NewSecret(), "N");
        lock (turn)
        {
            if (latest.Count == mostOutstanding)
            {
                outstanding.Remove(latest.Dequeue());
            }

            latest.Enqueue(nonce);
            outstanding[nonce] = clock.GetUtcNow();
        }

        return nonce.ToString("N");
    }

    public bool Take(string word)
    {
        lock (turn)
        {
            return Guid.TryParseExact(word, "N", out Guid nonce)
                && outstanding.Remove(nonce, out DateTimeOffset given)
                && clock.GetUtcNow() - given <= Signatures.Leeway;
        }
    }
}
