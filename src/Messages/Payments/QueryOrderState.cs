namespace Corvella.Payments;

/// <summary>The state of an order. From <see cref="PayFailed"/> on, the order can't be paid any more.</summary>
public enum QueryOrderState
{
    Creat = 0,
    Paying = 1,
    PayFailed = 2,
    PaySuccess = 3,

    /// <summary>The player gets the money back.</summary>
    PayBacking = 4,
    PayBacked = 5,
    PayCancel = 9,
}
