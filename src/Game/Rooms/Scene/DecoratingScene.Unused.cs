using Corvella.Framework;

namespace Corvella.Rooms;

/// <content>
/// The game doesn't use these methods: items have the look that the player chose, the characters' scenes are chosen by
/// their conditions, and the characters are destroyed with their room.
/// </content>
public sealed partial class DecoratingScene
{
    /// <summary>Returns the drawing without its scenery.</summary>
    public GraphicsSceneConfig CreateConfig() =>
        new()
        {
            width = config.width,
            height = config.height,
            objects = visualObjectBehaviours.ConvertAll(static item => item.visualObject.Copy()),
        };

    /// <summary>Shows every item in a random look.</summary>
    public void ShowAll() =>
        visualObjectBehaviours.ForEach(static item =>
            item.ShowVariationBehaviour(AnimRandom.Range(0, item.variations.Count))
        );

    /// <summary>Shows only the items of one group, each in its first look.</summary>
    public void ShowGroup(int groupIndex) =>
        visualObjectBehaviours.ForEach(item =>
            item.ShowVariationBehaviour(item.visualObject.sceneObjectInfo.groupIndex == groupIndex ? 0 : -1)
        );

    public ChangeAnimationArguments AnimationForVisualBehaviour(VisualObjectBehaviour? behaviour) =>
        isCharacterAvailable && behaviour is not null
            ? ChangeAnimationArguments.Create(roomName, behaviour.Object.Name)
            : ChangeAnimationArguments.NoAnimation;

    public void DestroyCharacterScene()
    {
        roomSceneRender?.Object.Destroy();
        characterScene?.Object.Destroy();
        roomSceneRender = null;
        characterScene = null;
        animationPlayer = null;
        visualObjectBehaviours.ForEach(item => item.characterBehaviour = null);
    }
}
