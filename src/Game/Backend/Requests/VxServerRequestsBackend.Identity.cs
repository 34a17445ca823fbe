using System.Text;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <content>The requests for the player's id and for a nonce.</content>
public sealed partial class VxServerRequestsBackend
{
    /// <summary>A longer id or nonce is something else, such as an error page.</summary>
    private const int MaxTokenLength = 2048;

    /// <summary>Asks for a nonce for the next request. Only this request has no signature.</summary>
    public sealed class NonceRequest : ServerRequest
    {
        public override string GetUrl() => At(Constants.nonceUrlPath).ToString();

        public override void ParseResponse(byte[] bytes) =>
            responseObj = bytes.Length is > 0 and <= MaxTokenLength ? Encoding.UTF8.GetString(bytes) : null;
    }

    /// <summary>
    /// Asks for the id of the signed-in account. Without an account, asks for the id of this installation.
    /// </summary>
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
            response = response?.pid is { Length: > 0 and <= MaxTokenLength } ? response : null;
        }

        protected override UrlBuilder Address() =>
            At(Constants.getIdUrlPath)
                .addParams("installId", installId)
                .addParams("app", app)
                .addParamsIfSet("fbId", fbId)
                .addParamsIfSet("fbIdForApp", fbIdForApp)
                .addParamsIfSet("gId", gId);

        /// <summary>Returns the server's name for an account, or an empty text if there is no account.</summary>
        public static string NameOf(string? facebookId, string? appleId)
        {
            string suffix = ConfigBase.instance.facebookAppPlayerSuffix;
            if (!string.IsNullOrWhiteSpace(facebookId))
            {
                return facebookId + suffix;
            }

            return string.IsNullOrWhiteSpace(appleId) ? "" : $"{appleId}-apl-{suffix}";
        }

        private static string PresentAccount()
        {
            PlayerModel player = VxPlayerSettings.instance.Model;
            return NameOf(player.facebookPlayerId, player.applePlayerId);
        }
    }

    /// <summary>Always fails. It has no address, because no platform supports this kind of login.</summary>
    public sealed class FacebookLoginRequest : ProtoRequest<FBLogin>;
}
