namespace Corvella.Rooms;

public sealed partial class DecoratingSceneConfig
{
    /// <summary>The steps of one character in a sequence.</summary>
    public sealed class CharacterAnimationSequence
    {
        public string characterName { get; set; } = "";

        public List<CharacterAnimationLine> animationLines { get; set; } = [];
    }
}
