using System.Text.Json.Serialization;
using Corvella.Engine;

namespace Corvella.Framework;

/// <content>The stream that takes the analytics records.</content>
public sealed partial class Services
{
    /// <summary>The pool that hands out anonymous credentials.</summary>
    public string? identityPoolId { get; set; }

    /// <summary>
    /// A file may contain it, but the game doesn't use it: <see cref="cognitoUrl"/> is the pool's whole address.
    /// </summary>
    public string cognitoIdentityRegion { get; set; } = "us-east-1";

    [JsonConverter(typeof(SafeAddressConverter))]
    public string? cognitoUrl { get; set; }

    public string? kinesisFirehoseStreamName { get; set; }

    public string kinsesisRegion { get; set; } = "eu-west-1";

    [JsonConverter(typeof(SafeAddressConverter))]
    public string? firehoseUrl { get; set; }

    public bool HasAnalytics =>
        this
            is {
                identityPoolId.Length: > 0,
                kinesisFirehoseStreamName.Length: > 0,
                cognitoUrl: not null,
                firehoseUrl: not null
            };
}
