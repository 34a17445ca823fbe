namespace Corvella.Server;

/// <summary>Ends a payment request with a line that says why, which each server puts into its own envelope.</summary>
public sealed class PaymentRefusal(string reason, int code = StatusCodes.Status400BadRequest) : Exception(reason)
{
    /// <summary>With the meanings of HTTP's statuses.</summary>
    public int Code => code;
}
