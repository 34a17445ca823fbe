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

    public string ErrorStringToUser
    {
        get
        {
            string? message = error?.error_msg;

            // HTTPHelper describes an HTTP error by these words.
            bool isHttpError = message?.Contains("Request Successfully") == true;
            return message is null || isHttpError ? "Charge Failed" : message;
        }
    }

    /// <summary>Reads a reply. If the text can't be read, returns a failed reply.</summary>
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

        /// <summary>The centre's time. After a wrong timestamp, this is in seconds since 1970.</summary>
        [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
        public JsonElement? time;
    }
}
