using System.Text.Json;
using System.Text.Json.Serialization;

namespace Corvella.Payments;

/// <summary>The fields that every reply of the payment centre has.</summary>
public class PayCenterResponse
{
    public string? info;

    /// <summary>1 if the request has succeeded.</summary>
    public int? status;
    public Error? error;

    public int Status => status ?? -1;

    public bool IsFailed => Status != 1;

    public string ErrorStringToUser =>
        error?.error_msg is { } message && !message.Contains("Request Successfully") ? message : "Charge Failed";

    /// <summary>Reads a reply. If the text can't be read, returns a reply that has failed.</summary>
    public static T ToObject<T>(string text)
        where T : PayCenterResponse, new()
    {
        try
        {
            return JsonHelper.ToObject<T>(text);
        }
        catch (JsonException problem)
        {
            return new T { error = new Error { error_msg = problem.Message } };
        }
    }

    public string ErrorString() => error is null ? "" : $"error_code={error.error_code},error_msg={error.error_msg}";

    public string ToJson() => JsonHelper.ToJson(this);

    /// <summary>Why the centre has refused a request.</summary>
    public sealed class Error
    {
        public int error_code;
        public string? error_msg;

        /// <summary>The centre's time; in seconds since 1970 if the request was refused because of its time.</summary>
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
        public JsonElement? time;
    }
}
