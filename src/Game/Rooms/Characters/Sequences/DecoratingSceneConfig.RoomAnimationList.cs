namespace Corvella.Rooms;

public sealed partial class DecoratingSceneConfig
{
    /// <summary>All animations of the characters in one room.</summary>
    public sealed class RoomAnimationList
    {
        public string roomName { get; set; } = "";

        public List<AnimationsList> sceneObjectAnimations { get; set; } = [];

        public AnimationsList? GetAnimationsForSceneObject(string sceneObjectName) =>
            sceneObjectAnimations.Find(list => list.sceneObjectName == sceneObjectName);
    }
}
