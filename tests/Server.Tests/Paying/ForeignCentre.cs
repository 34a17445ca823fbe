using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using System.Web;
using Corvella.Engine;

namespace Corvella.Server.Tests;

/// <summary>
/// Simulates payment servers of another maker, with the sandbox's orders and pages. They differ from ours: they refuse
/// fields that aren't in the protocol, accept an order's id only once, call an order "paying" from the start, name
/// their time in each reply, and refuse with their own error code or an HTTP status.
/// </summary>
public sealed class ForeignCentre(RunningServer server, TimeProvider clock)
{
    private static readonly string[] CommonFields = ["nonce", "app_key", "app_user_id"];
    private static readonly string[] ChargeFields = ["app_order_id", "amount", "callback_url", "currency"];
    private static readonly string[] CardFields =
    [
        "country",
        "card_number",
        "cvc",
        "year",
        "month",
        "first_name",
        "last_name",
        "email",
        "white_list",
    ];

    /// <summary>Names the HTTP status in a refusal. The game ignores this key.</summary>
    private const string HttpStatus = "http_status";

    private readonly JsonNode keys = JsonNode.Parse(File.ReadAllText(server.ServicesFile))!;

    /// <summary>The centre's number of each order, by the game's id; null if the order was refused.</summary>
    private readonly Dictionary<string, string?> launched = [];

    /// <summary>The numbers of the orders that the centre has forgotten.</summary>
    private string?[] lapsed = [];

    /// <summary>The state that the centre returns for an unpaid order.</summary>
    public int UnpaidState { get; set; } = 1;

    /// <summary>Whether a refusal is only an HTTP status. Then only its header names the time.</summary>
    public bool RefusesByStatus { get; set; }

    public void ForgetOrders() => lapsed = [.. launched.Values];

    public HttpReply Answer(HttpCall call)
    {
        JsonNode reply = Reply(call);
        int? status = RefusesByStatus ? (int?)reply[HttpStatus] : null;
        return new HttpReply(status is null ? reply.ToJsonString() : "<html>", status ?? 200)
        {
            Date = clock.GetUtcNow(),
        };
    }

    private JsonNode Reply(HttpCall call)
    {
        string path = new Uri(call.Address).AbsolutePath;
        List<(string Name, string Value)> fields =
        [
            .. (call.Body is { } form ? Encoding.ASCII.GetString(form) : call.Address.Split('?')[1])
                .Split('&')
                .Select(static field => field.Split('='))
                .Select(static field => (field[0], HttpUtility.UrlDecode(field[1]))),
        ];
        bool isClosed = fields.Exists(field => lapsed.Contains(field.Value));
        return !path.StartsWith("/api/v1/", StringComparison.Ordinal) ? OfGameApi(call, isClosed)
            : FaultOf(path, fields) is { } fault ? Refusal(fault, 400)
            : isClosed ? Refusal("This order is closed.", 410)
            : call.Body is null ? Stated(Sandbox(call))
            : Launched(call, path, fields.Find(static field => field.Name == "app_order_id").Value);
    }

    private static string Base64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    private JsonObject Refusal(string reason, int httpStatus, string? number = null) =>
        new()
        {
            [HttpStatus] = httpStatus,
            ["status"] = 0,
            ["error"] = new JsonObject
            {
                ["error_code"] = 7001,
                ["error_msg"] = reason,
                ["time"] = clock.GetUtcNow().ToUnixTimeSeconds(),
            },
            ["data"] = number is null ? null : new JsonObject { ["order_no"] = number },
        };

    /// <summary>Turns a reply of the sandbox into one of this centre.</summary>
    private JsonObject Stated(JsonObject reply)
    {
        if (reply["data"] is not { } data)
        {
            JsonNode error = reply["error"]!;
            int code = (int)error["error_code"]!;

            // The sandbox answers 408 if a request's time is wrong, and this centre 403.
            return Refusal($"{error["error_msg"]}", code == 408 ? 403 : code);
        }

        data["status"] = Math.Max(UnpaidState, (int)data["status"]!);
        if ((string?)data["amount"] is { } amount)
        {
            data["amount"] = decimal.Parse(amount, CultureInfo.InvariantCulture);
        }

        reply["error"] = new JsonObject { ["time"] = clock.GetUtcNow().ToString("u", CultureInfo.InvariantCulture) };
        return reply;
    }

    /// <summary>Answers as the game-payment API. An order has only the id that the API gives it.</summary>
    private JsonObject OfGameApi(HttpCall call, bool isClosed)
    {
        JsonObject reply = Sandbox(call);
        if (isClosed || (int)reply["code"]! != 0)
        {
            return new JsonObject { [HttpStatus] = isClosed ? 410 : 403, ["code"] = 3007 };
        }

        JsonNode data = reply["data"]!;
        launched.TryAdd((string)data["order_id"]!, (string?)data["order_id"]);
        if (data["status"] is { } status)
        {
            data["status"] = Math.Max(1, (int)status);
        }

        return reply;
    }

    private JsonObject Sandbox(HttpCall call) => JsonNode.Parse(server.Answer(call).Text)!.AsObject();

    private JsonObject Launched(HttpCall call, string path, string id)
    {
        if (launched.TryGetValue(id, out string? number))
        {
            return Refusal("This id is taken.", 409, number);
        }

        JsonObject reply = Sandbox(call);
        bool isTooLate = (int?)reply["error"]?["error_code"] == 408;
        reply = Stated(reply);
        if (isTooLate)
        {
            return reply;
        }

        JsonNode? data = reply["data"];
        launched[id] = (string?)data?["order_no"];
        if ((int?)data?["status"] == 2)
        {
            return Refusal("The card was declined.", 402, launched[id]);
        }

        if (data is not null && path.EndsWith("cashapp", StringComparison.Ordinal))
        {
            data["status"] = "created";
        }

        return reply;
    }

    private string? FaultOf(string path, List<(string Name, string Value)> fields)
    {
        string[] wanted =
        [
            .. CommonFields,
            .. ChargeFields,
            .. path.EndsWith("credit_card", StringComparison.Ordinal) ? CardFields : [],
            "timestamp",
        ];
        IEnumerable<string> names = fields.Select(static field => field.Name);
        bool isInOrder =
            names.SequenceEqual([.. wanted, "signature"])
            || names.SequenceEqual([.. wanted.Order(StringComparer.Ordinal), "signature"]);
        string signed = string.Concat(
            fields
                .Where(static field => field.Name != "signature")
                .OrderBy(static field => field.Name, StringComparer.Ordinal)
                .Select(static field => $"{Base64(field.Name)}{Base64(field.Value)}&")
        );
        byte[] digest = MD5.HashData(Encoding.UTF8.GetBytes($"{signed}{keys["payCenterAppSecret"]}"));
        return fields.Find(static field => field.Name == "signature").Value != Convert.ToHexStringLower(digest)
                ? "The signature is wrong."
            : path.Contains("/payments/") && !isInOrder ? "The fields are in disorder."
            : !fields.TrueForAll(static field =>
                !field.Name.EndsWith("_name", StringComparison.Ordinal)
                || (field.Value.Length > 0 && field.Value.All(char.IsAsciiLetter))
            )
                ? "This is no name."
            : null;
    }
}
