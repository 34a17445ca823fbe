using Corvella.Payments;

namespace Corvella.Server;

/// <summary>Creates the sandbox's two pages. The pages contain no text from the caller.</summary>
internal static class SandboxPage
{
    public static string Question(Order order) =>
        Frame(
            order,
            $"""
            <form method="post">
              <button class="pay" formaction="?token={order.PageToken}&amp;choice=pay">Pay</button>
              <button formaction="?token={order.PageToken}&amp;choice=decline">Decline</button>
              <button formaction="?token={order.PageToken}&amp;choice=pending">Stay pending</button>
            </form>
            """
        );

    public static string Outcome(Order order)
    {
        string outcome = order.State switch
        {
            QueryOrderState.PaySuccess => "Paid",
            QueryOrderState.PayFailed => "Declined",
            QueryOrderState.PayCancel => "Too late",
            _ => "Pending",
        };
        return Frame(order, $"<h2>{outcome}</h2><p>You can go back to the game.</p>");
    }

    private static string NameOf(string channel) =>
        channel switch
        {
            "paypal" => "PayPal",
            "cash_app" => "Cash App",
            _ => "your bank",
        };

    private static string Frame(Order order, string content) =>
        $$"""
            <!doctype html>
            <html lang="en">
            <meta name="viewport" content="width=device-width">
            <link rel="icon" href="data:,">
            <title>Corvella payment sandbox</title>
            <style>
              body { margin: 0; font: 3vh sans-serif; text-align: center; color: #3a2410; background: #fff8e8; }
              h1 { margin: 0; height: 24vh; align-content: center; font-size: min(11vw, 7vh); background: #ffc21f; }
              .amount { margin: 0; font-size: 9vh; font-weight: bold; }
              form { position: fixed; inset: 52vh 10vw 9vh; display: grid; gap: 3vh; }
              button { font: bold 4vh sans-serif; color: inherit; background: white; border: 2px solid #b98a54; border-radius: 2vh; cursor: pointer; }
              .pay { color: white; background: #2f9e44; border-color: #14693a; }
              #script { position: fixed; inset: auto 0 0; font-size: 2.4vh; }
            </style>
            <h1>SANDBOX<br>No money moves</h1>
            <p>In place of {{NameOf(order.Channel)}}</p>
            <p class="amount">${{order.Amount}}</p>
            {{content}}
            <p id="script"></p>
            </html>
            """;
}
