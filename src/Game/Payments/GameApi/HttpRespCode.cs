using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>The codes in a <see cref="Response"/> of the game-payment API.</summary>
public static class HttpRespCode
{
    // The client sets these codes if a request gets no reply.
    public const int Initial = -3;
    public const int Error = -4;
    public const int Aborted = -5;
    public const int ConnectionTimedOut = -6;
    public const int TimedOut = -7;

    // The game never sets these codes.
    public const int InProgress = -1;
    public const int Queued = -1;
    public const int ConnectionError = -2;
    public const int Processing = -2;
    public const int ProtocolError = Initial;
    public const int DataProcessingError = Error;

    // The server sends these codes.
    public const int Succ = 0;
    public const int ServerError = 1000;
    public const int SignError = 1099;
    public const int ReLogin = 1100;
    public const int BonusNotEnough = 1102;
    public const int GemNotEnough = 1103;
    public const int ReInvoteCode = 1113;
    public const int ErrorInvoteCode = 1114;
    public const int WithdrawCannotBeCancelled = 1119;
    public const int Withdrawaling = 1126;
    public const int WillStopServer = 1128;
    public const int ServerStopped = 1129;
    public const int LimitLogin = 1130;
    public const int RepeatWithdrawal = 1138;
    public const int ActivityEnd = 1140;
    public const int LimitInvoteTimes = 1142;
    public const int SelfInvoteCode = 1143;
    public const int BothInvoteCode = 1144;
    public const int ProgressionRecharge_ActivityEnd = 1145;
    public const int Black = 1200;
    public const int Frozen = 1203;
    public const int NoAccount = 1204;
    public const int CommonErrorCode = 20001;

    // The client sets these codes if it can't use the reply.
    public const int SerializeFail = 100000;
    public const int UnZipFail = 100001;
    public const int WeblineError = 100002;
    public const int SerializeFailEx = 100003;

    /// <summary>The game doesn't use this method.</summary>
    public static bool IsActivityEndCode(int code) => code is ActivityEnd or ProgressionRecharge_ActivityEnd;

    /// <summary>Whether a request's handler isn't called for this code.</summary>
    internal static bool IsSilent(int code) =>
        code is WithdrawCannotBeCancelled or ServerStopped or LimitLogin or NoAccount;

    /// <summary>Whether a reply with this code isn't logged.</summary>
    internal static bool IsExpected(int code) =>
        IsSilent(code)
        || code is Succ or ReLogin or Black or Frozen or CommonErrorCode or WillStopServer or SerializeFailEx;

    /// <summary>Whether the server understood the request and refused it.</summary>
    internal static bool IsRefusal(int code) => code is > 0 and < SerializeFail and not (ServerError or SignError);

    internal static int Of(HttpJobState state) =>
        state switch
        {
            HttpJobState.Error => Error,
            HttpJobState.Aborted => Aborted,
            HttpJobState.ConnectionTimedOut => ConnectionTimedOut,
            HttpJobState.TimedOut => TimedOut,
            _ => Initial,
        };
}
