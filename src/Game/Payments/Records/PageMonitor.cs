namespace Corvella.Payments;

/// <summary>A payment page has ended when its address contains one of these texts.</summary>
public sealed class PageMonitor
{
    public List<string?>? sub_string;
}
