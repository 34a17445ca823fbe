namespace VxMatch3;

/// <summary>
/// Which content of a cell takes a hit first: the highest order. Most of these stop the hit, and so shield all below them.
/// </summary>
public static class HitOrder
{
    public const int Monster = 1000;
    public const int SnowRock = 200;
    public const int Bubbles = 150;
    public const int Snow = 110;
    public const int Box = 100;
    public const int NetOrChain = 50;
    public const int Basket = 30;
    public const int Ice = 20;

    /// <summary>Pieces, and the obstacles that stand in a cell in place of one.</summary>
    public const int Piece = 10;
    public const int ColorSlate = 5;
    public const int BurriedElement = 2;

    /// <summary>All else: walls, lights, belts, and what has its cells for itself.</summary>
    public const int Fixture = 0;
}
