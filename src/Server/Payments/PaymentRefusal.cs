namespace Corvella.Server;

/// <summary>Ends a payment request with a reason, which each payment API writes into its own kind of reply.</summary>
public sealed class PaymentRefusal(string reason, int code = StatusCodes.Status400BadRequest) : Exception(reason)
{
    /// <summary>A code with the meaning of an HTTP status.</summary>
    public int Code => code;
}
