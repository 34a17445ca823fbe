/*
 * Stores the player's bucket numbers, one for the player as a whole and one for each experiment.
 * Each number has a flag beside it, because 0 is a possible bucket and also the value of a number
 * that was never stored.
 */
using ProtoBuf;

namespace ProtoModels;

/// <summary>The player's groups in the A/B tests.</summary>
[ProtoContract]
public sealed class ExperimentsData
{
    /// <summary>
    /// Read it only when isUserBucketSet is true: 0 with the flag set is bucket 0, and 0 without it
    /// means that no bucket was given.
    /// </summary>
    [ProtoMember(1)]
    public int userBucket { get; set; }

    /// <summary>
    /// An empty list writes nothing and reads back as null, so treat both as no experiments.
    /// </summary>
    [ProtoMember(2)]
    public List<ExperimentData>? experiments { get; set; }

    [ProtoMember(3)]
    public bool isUserBucketSet { get; set; }

    /// <summary>The player's group in one A/B test.</summary>
    [ProtoContract]
    public sealed class ExperimentData
    {
        /// <summary>
        /// Identifies the experiment to which the entry belongs; the position in the list carries
        /// no such meaning by itself.
        /// </summary>
        [ProtoMember(1)]
        public string? guid { get; set; }

        [ProtoMember(2)]
        public bool isNewUserOnExperiment { get; set; }

        /// <summary>
        /// Belongs to the userBucket of this entry only, and is independent of the outer
        /// isUserBucketSet.
        /// </summary>
        [ProtoMember(3)]
        public bool isBucketSet { get; set; }

        [ProtoMember(4)]
        public int userBucket { get; set; }
    }
}
