using Corvella.Payments;
using Microsoft.Data.Sqlite;

namespace Corvella.Server;

/// <summary>
/// The orders of both payment APIs. Only the payment provider decides how an order ends, and an ended order never
/// changes.
/// </summary>
public sealed class OrderBook
{
    /// <summary>
    /// After this time, an order that nobody has begun to pay is cancelled, so that games can stop asking about it.
    /// </summary>
    private const int SecondsToPay = 3600;

    /// <summary><see cref="Read"/> relies on the order of the columns.</summary>
    private const string Select =
        "SELECT number, app_order_id, user_id, channel, cents, page_token, state, created_at, paid_at FROM orders";

    private readonly Database database;
    private readonly TimeProvider clock;

    public OrderBook(Database database, TimeProvider clock)
    {
        this.database = database;
        this.clock = clock;
        database.Define(
            """
            CREATE TABLE IF NOT EXISTS orders (
                number TEXT PRIMARY KEY, app_order_id TEXT NOT NULL UNIQUE, user_id TEXT NOT NULL, channel TEXT NOT NULL,
                cents INTEGER NOT NULL, page_token TEXT NOT NULL UNIQUE, state INTEGER NOT NULL,
                created_at INTEGER NOT NULL, paid_at INTEGER)
            """
        );
    }

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Stores and returns a new order. If the game has used the id before, returns the older order.</summary>
    public Task<Order> Open(Order order) =>
        database.Run(sql =>
        {
            sql.Run(
                "INSERT INTO orders VALUES ($1, $2, $3, $4, $5, $6, $7, $8, NULL) ON CONFLICT (app_order_id) DO NOTHING",
                order.Number,
                order.AppOrderId,
                order.UserId,
                order.Channel,
                order.Cents,
                order.PageToken,
                (int)order.State,
                Now
            );
            return Find(sql, "app_order_id = $1", order.AppOrderId)!;
        });

    /// <summary>
    /// Finds an order by its number or by the game's id. A game that got no reply knows only its own id.
    /// </summary>
    public Task<Order?> Find(string name) => database.Run(sql => Find(sql, "number = $1 OR app_order_id = $1", name));

    public Task<Order?> FindByPage(string token) => database.Run(sql => Find(sql, "page_token = $1", token));

    /// <summary>
    /// Sets the state of the order with this page token, on behalf of the provider. An ended order stays as it is.
    /// </summary>
    public Task<Order?> Settle(string token, QueryOrderState state) =>
        database.Run(sql =>
        {
            Order? order = Find(sql, "page_token = $1", token);
            return order is { IsOpen: true } ? Change(sql, order, state) : order;
        });

    private static Order Read(SqliteDataReader row) =>
        new(row.GetString(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetInt64(4), row.GetString(5))
        {
            State = (QueryOrderState)row.GetInt32(6),
            CreatedAt = row.GetInt64(7),
            PaidAt = row.IsDBNull(8) ? null : row.GetInt64(8),
        };

    /// <summary>Returns an order. Cancels it first if nobody has begun to pay it in time.</summary>
    private Order? Find(Sql sql, string condition, string value)
    {
        Order? order = sql.Find($"{Select} WHERE {condition}", Read, value);
        bool hasLapsed = order is { State: QueryOrderState.Creat } && Now - order.CreatedAt > SecondsToPay;
        return hasLapsed ? Change(sql, order!, QueryOrderState.PayCancel) : order;
    }

    private Order Change(Sql sql, Order order, QueryOrderState state)
    {
        long? paidAt = state == QueryOrderState.PaySuccess ? Now : null;
        sql.Run("UPDATE orders SET state = $1, paid_at = $2 WHERE number = $3", (int)state, paidAt, order.Number);
        return order with { State = state, PaidAt = paidAt };
    }
}
