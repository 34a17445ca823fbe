namespace Corvella.Payments;

/// <summary>What the game-payment API holds for a player.</summary>
public sealed class Balance
{
    public double money;
    public int chips;
    public double bonus;

    public double Cash => money + bonus;

    public int Diamond => chips;
}
