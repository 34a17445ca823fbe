/*
 * Carries, under a name, an ordered list of matchmaking steps; protobuf-net fills the list on
 * reading, and the inherited Extensible keeps fields that this class doesn't know, so they are
 * written out again.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The attempts to find an opponent for a player.</summary>
[ProtoContract]
public sealed class ConnectionDescription : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string name { get; set; } = "";

    [ProtoMember(2)]
    public List<ConnectionTry> connectionTry { get; } = [];

    /// <summary>One attempt to find an opponent.</summary>
    [ProtoContract]
    public sealed class ConnectionTry : Extensible
    {
        [ProtoMember(1)]
        public int numConnectionTries { get; set; }

        [ProtoMember(2)]
        public float timeBetweenConnectTries { get; set; }

        [ProtoMember(3)]
        public int connectionCriteria { get; set; }

        [ProtoMember(4)]
        public float maxSkillLevelDifference { get; set; }

        [ProtoMember(5)]
        public SpreadDefinition.FloatRange? waitInRoom { get; set; }

        /// <summary>
        /// Zero isn't written, so a consumer can't tell a deliberate 0 from a value that was never
        /// configured.
        /// </summary>
        [ProtoMember(6)]
        public int repeatTimes { get; set; }
    }
}
