namespace Corvella.Rooms;

public sealed partial class DecoratingSceneConfig
{
    /// <summary>
    /// One step of a role: the character comes or goes, waits, and plays an animation if the line names one.
    /// </summary>
    public sealed class CharacterAnimationLine
    {
        /// <summary>Whether a line plays an animation or waits.</summary>
        public enum LineType
        {
            NamedAnimation = 0,
            Pause = 1,
        }

        /// <summary>A note of the author: both types are played in the same way.</summary>
        public LineType lineType { get; set; }

        public bool isCharacterVisible { get; set; }

        public string namedAnimationRoom { get; set; } = "";

        public string namedAnimationName { get; set; } = "";

        public int namedAnimationIndex { get; set; }

        public float pauseDuration { get; set; }

        public bool hasWords =>
            GetCharacterAnimation(instance)?.textAnimations.Exists(static part => part.text != "") == true;

        public CharacterAnimation? GetCharacterAnimation(DecoratingSceneConfig config) =>
            config
                .GetAnimationsForSceneObject(namedAnimationRoom, namedAnimationName)
                ?.animations.ElementAtOrDefault(namedAnimationIndex);
    }
}
