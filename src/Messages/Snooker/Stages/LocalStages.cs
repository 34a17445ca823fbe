/*
 * Saves the player's stages as one list in which an entry bundles a challenge, a stage definition,
 * a whole recording and the result figures. Since recordings are nested and not referred to,
 * writing the root writes all of them again. Flags, names and scores are set one by one, and no
 * code here keeps them in step.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>Stages that the player built on the device.</summary>
[ProtoContract]
public sealed class LocalStages : Extensible
{
    [ProtoMember(1)]
    public List<LocalStage> localStages { get; } = [];

    /// <summary>The result of one game.</summary>
    [ProtoContract]
    public sealed class LocalScore : Extensible
    {
        [ProtoMember(1)]
        public int pottedBalls { get; set; }

        [ProtoMember(2)]
        public int points { get; set; }

        [ProtoMember(3)]
        public float time { get; set; }
    }

    /// <summary>A stage that the player has made, with its best game.</summary>
    [ProtoContract]
    public sealed class LocalStage : Extensible
    {
        [ProtoMember(1)]
        public Challenge? challenge { get; set; }

        [ProtoMember(2)]
        public StageDefinition? stage { get; set; }

        [ProtoMember(3)]
        public RecMatch? highestScoreRecording { get; set; }

        [ProtoMember(4)]
        public bool isUploadedToServer { get; set; }

        [ProtoMember(5)]
        public bool isValidated { get; set; }

        [ProtoMember(6), DefaultValue("")]
        public string stageId { get; set; } = "";

        /// <summary>
        /// A 64-bit count, as ticks soon pass the int limit of 2147483647. No time zone is stored
        /// with it.
        /// </summary>
        [ProtoMember(7)]
        public long stageCreationTimeTicks { get; set; }

        [ProtoMember(8), DefaultValue("")]
        public string stageName { get; set; } = "";

        [ProtoMember(9), DefaultValue("")]
        public string roomName { get; set; } = "";

        /// <summary>
        /// Not derived from highestScoreRecording, so replace both together.
        /// </summary>
        [ProtoMember(10)]
        public LocalScore? maxScore { get; set; }
    }
}
