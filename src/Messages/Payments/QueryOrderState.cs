namespace Corvella.Payments;

/// <summary>Where an order stands. From <see cref="PayFailed"/> on nothing more can be paid for it.</summary>
public enum QueryOrderState
{
    Creat = 0,
    Paying = 1,
    PayFailed = 2,
    PaySuccess = 3,
    PayBacking = 4,
    PayBacked = 5,
    PayCancel = 9,
}
