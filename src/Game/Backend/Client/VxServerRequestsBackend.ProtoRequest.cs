using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Backend;

public sealed partial class VxServerRequestsBackend
{
    /// <summary>A request that contains the player's id.</summary>
    public interface PidSetRequest
    {
        void SetPid(string pid);
    }

    /// <summary>A request that contains a nonce, so that a copy of the request is invalid.</summary>
    public interface NonceSetRequest
    {
        void SetNonce(string nonce);
    }

    /// <summary>A request whose reply is a message of the type <typeparamref name="T"/>.</summary>
    public class ProtoRequest<T> : ServerRequest
        where T : class, new()
    {
        public string? app = Constants.appName;

        public T? response
        {
            get => GetResponse<T>();
            set => responseObj = value;
        }

        public override void ParseResponse(byte[] bytes)
        {
            response = ProtoIO.LoadFromByteStream(bytes, out T? message) ? message : null;
            if (response is null)
            {
                Host.Current.Log.Info("failed to load");
            }
        }
    }

    /// <summary>A request with the player's id.</summary>
    public class ProtoRequestPid<T> : ProtoRequest<T>, PidSetRequest
        where T : class, new()
    {
        public string pid = "";

        public virtual void SetPid(string pid) => this.pid = pid;

        /// <summary>Begins an address with the parameters that most requests have.</summary>
        protected UrlBuilder ForPlayer(string path) => At(path).addParams("app", app).addParams("pid", pid);
    }

    /// <summary>A request with the player's id and a nonce.</summary>
    public class ProtoRequestNonce<T> : ProtoRequestPid<T>, NonceSetRequest
        where T : class, new()
    {
        public string? nonce;

        public void SetNonce(string nonce) => this.nonce = nonce;
    }
}
