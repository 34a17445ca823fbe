namespace Corvella.Payments;

/// <summary>What a payment server has said about an order. <see cref="PendingOrders"/> decides what follows.</summary>
public enum OrderAnswer
{
    /// <summary>The request ended without a reply.</summary>
    NoReply,

    /// <summary>The reply can't be read, or says nothing about the order.</summary>
    Unclear,

    /// <summary>The server refuses to tell. It may have dropped the order, or just be busy.</summary>
    Refused,

    /// <summary>The server says that it has no such order.</summary>
    NoSuchOrder,

    /// <summary>The player still has to pay.</summary>
    Unpaid,

    /// <summary>The player has paid, and the bank still has to confirm the payment.</summary>
    Pending,

    Cancelled,

    Declined,

    /// <summary>The player gets the money back.</summary>
    Returned,

    Paid,
}
