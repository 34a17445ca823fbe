namespace Corvella.Payments;

/// <summary>Tells when a payment page has ended: then its address contains one of these texts.</summary>
public sealed class PageMonitor
{
    public List<string?>? sub_string;
}
