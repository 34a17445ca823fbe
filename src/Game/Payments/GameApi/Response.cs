using System.Text.Json;

namespace Corvella.Payments;

/// <summary>A reply of the game-payment API, or an error in place of a reply.</summary>
public class Response
{
    /// <summary>One of <see cref="HttpRespCode"/>.</summary>
    public int code;
    public int? time;
    public string? message;
    public string? error;
    public List<string>? errors;
    public Dictionary<string, object>? tag;
    public PopupNotice? popup_notice;
    public List<HttpNotification>? notification;

    /// <summary>Despite its name, the server's time in seconds since 1970.</summary>
    public int TimeSpan => time ?? 0;

    public string Error => error ?? "";

    public bool HasPopupNotice => popup_notice is not null;

    /// <summary>Reads a reply. If that fails, the code is <see cref="HttpRespCode.SerializeFail"/>.</summary>
    public static T ToObject<T>(string text)
        where T : Response, new()
    {
        try
        {
            return JsonHelper.ToObject<T>(text);
        }
        catch (JsonException problem)
        {
            return new T { code = HttpRespCode.SerializeFail, error = problem.Message };
        }
    }

    public string ToJson() => JsonHelper.ToJson(this);

    internal static Response Failure(int code, string api, string reason) =>
        new() { code = code, error = $"[{api}]: error={reason}" };

    /// <summary>A notice for the player. It is valid from its start time to its end time.</summary>
    public sealed class PopupNotice
    {
        public int id;
        public int type;
        public int start_time;
        public int end_time;
        public string? title;
        public string? describe;
    }

    /// <summary>An event that the server reports to the game.</summary>
    public sealed class HttpNotification
    {
        public string? name;
    }
}
