using System.Text;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <content>The requests that come before others: who the player is, and a nonce.</content>
public sealed partial class VxServerRequestsBackend
{
    /// <summary>No id or nonce is longer; what is, is some other server's page.</summary>
    private const int LongestToken = 2048;

    /// <summary>Asks for a word that the next request may use once. It is the only request without a signature.</summary>
    public sealed class NonceRequest : ServerRequest
    {
        public override string GetUrl() => At(Constants.nonceUrlPath).ToString();

        public override void ParseResponse(byte[] bytes) =>
            responseObj = bytes.Length is > 0 and <= LongestToken ? Encoding.UTF8.GetString(bytes) : null;
    }

    /// <summary>Asks for the id of the account that is signed in, or else for that of this installation.</summary>
    public sealed class IdRequest : ProtoRequest<Pid>
    {
        public string? installId = VxUID.InstallId();
        public string fbId = "";
        public string gId = "";
        public string fbIdForApp = PresentAccount();

        public bool isForPresentAccount => fbIdForApp == PresentAccount();

        public override void ParseResponse(byte[] bytes)
        {
            base.ParseResponse(bytes);
            response = response?.pid is { Length: > 0 and <= LongestToken } ? response : null;
        }

        protected override UrlBuilder Address() =>
            At(Constants.getIdUrlPath)
                .addParams("installId", installId)
                .addParams("app", app)
                .addParamsIfSet("fbId", fbId)
                .addParamsIfSet("fbIdForApp", fbIdForApp)
                .addParamsIfSet("gId", gId);

        public static string NameOf(string? facebookId, string? appleId)
        {
            string suffix = ConfigBase.instance.facebookAppPlayerSuffix;
            return !string.IsNullOrWhiteSpace(facebookId) ? facebookId + suffix
                : !string.IsNullOrWhiteSpace(appleId) ? $"{appleId}-apl-{suffix}"
                : "";
        }

        private static string PresentAccount() =>
            NameOf(VxPlayerSettings.instance.Model.facebookPlayerId, VxPlayerSettings.instance.Model.applePlayerId);
    }

    /// <summary>Has no address until there is a platform that can fill it, and so fails.</summary>
    public sealed class FacebookLoginRequest : ProtoRequest<FBLogin>;
}
