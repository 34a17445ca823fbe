using System.Text.Json;

namespace Corvella.Payments;

/// <summary>The envelope of every outcome on the game-payment API.</summary>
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

    public int TimeSpan => time ?? 0;

    public string Error => error ?? "";

    public bool HasPopupNotice => popup_notice is not null;

    /// <summary>What can't be read is a record with the code for that.</summary>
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

    /// <summary>A notice for the player, and the time in which it holds.</summary>
    public sealed class PopupNotice
    {
        public int id;
        public int type;
        public int start_time;
        public int end_time;
        public string? title;
        public string? describe;
    }

    /// <summary>Something that the server wants the game to know of.</summary>
    public sealed class HttpNotification
    {
        public string? name;
    }
}
