namespace Corvella.Payments;

/// <summary>A player's balance at the game-payment API.</summary>
public sealed class Balance
{
    public double money;
    public int chips;
    public double bonus;

    public double Cash => money + bonus;

    public int Diamond => chips;
}
