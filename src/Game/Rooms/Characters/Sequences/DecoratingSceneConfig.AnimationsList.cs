namespace Corvella.Rooms;

public sealed partial class DecoratingSceneConfig
{
    /// <summary>The animations that belong to one scene or one item of a room.</summary>
    public sealed class AnimationsList
    {
        public string sceneObjectName { get; set; } = "";

        public bool isDefaultAnimation { get; set; }

        public List<CharacterAnimation> animations { get; set; } = [];
    }
}
