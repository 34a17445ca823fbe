namespace Corvella.Payments;

/// <summary>A payment page has ended when its address holds one of these fragments.</summary>
public sealed class PageMonitor
{
    public List<string?>? sub_string;
}
