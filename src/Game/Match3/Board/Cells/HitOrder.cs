namespace VxMatch3;

/// <summary>
/// The order in which a hit reaches the contents of a cell, the highest number first. Most contents stop the hit.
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

    /// <summary>Pieces, and obstacles that take the place of a piece.</summary>
    public const int Piece = 10;
    public const int ColorSlate = 5;
    public const int BurriedElement = 2;

    /// <summary>Everything else, such as walls, lights and belts.</summary>
    public const int Fixture = 0;
}
