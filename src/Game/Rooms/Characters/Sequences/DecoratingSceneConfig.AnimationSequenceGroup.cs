namespace Corvella.Rooms;

public sealed partial class DecoratingSceneConfig
{
    /// <summary>The sequences of one room, the most important first.</summary>
    public sealed class AnimationSequenceGroup
    {
        private readonly List<AnimationSequence> availableSequences = [];

        /// <summary>The room's name.</summary>
        public string groupName { get; set; } = "";

        public List<AnimationSequence> animations { get; set; } = [];

        /// <summary>Returns the sequences whose conditions are true. The next call reuses the list.</summary>
        public List<AnimationSequence> AvailableSequences(DecoratingScene scene)
        {
            availableSequences.Clear();
            availableSequences.AddRange(animations.Where(sequence => sequence.isAvailable(scene)));
            return availableSequences;
        }

        /// <summary>Unused: sequences start by their conditions.</summary>
        public AnimationSequence? SequencForOpenAnimation(string objectName) =>
            animations.Find(sequence => sequence.IsForOpenAnimation(objectName));
    }
}
