using System.Text.Json.Serialization;
using Corvella.Engine;

namespace Corvella.Framework;

/// <content>
/// The identity pool, which issues anonymous credentials, and the stream, which takes the analytics records.
/// </content>
public sealed partial class Services
{
    public string? identityPoolId { get; set; }

    /// <summary>Unused: <see cref="cognitoUrl"/> is the whole address.</summary>
    public string cognitoIdentityRegion { get; set; } = "us-east-1";

    /// <summary>The address of the identity pool.</summary>
    [JsonConverter(typeof(SafeAddressConverter))]
    public string? cognitoUrl { get; set; }

    public string? kinesisFirehoseStreamName { get; set; }

    public string kinsesisRegion { get; set; } = "eu-west-1";

    /// <summary>The address of the stream.</summary>
    [JsonConverter(typeof(SafeAddressConverter))]
    public string? firehoseUrl { get; set; }

    public bool HasAnalytics
    {
        get
        {
            bool hasIdentityPool = !string.IsNullOrEmpty(identityPoolId) && cognitoUrl is not null;
            bool hasStream = !string.IsNullOrEmpty(kinesisFirehoseStreamName) && firehoseUrl is not null;
            return hasIdentityPool && hasStream;
        }
    }
}
