using Corvella.Framework;

namespace Corvella.Rooms;

/// <content>
/// The game doesn't use these: items look as their owner chose, what the characters play is chosen by its condition,
/// and they leave with their room.
/// </content>
public sealed partial class DecoratingScene
{
    /// <summary>The drawing without its scenery.</summary>
    public GraphicsSceneConfig CreateConfig() =>
        new()
        {
            width = config.width,
            height = config.height,
            objects = visualObjectBehaviours.ConvertAll(static item => item.visualObject.Copy()),
        };

    /// <summary>Every item in a look that is drawn by lot.</summary>
    public void ShowAll() =>
        visualObjectBehaviours.ForEach(static item =>
            item.ShowVariationBehaviour(AnimRandom.Range(0, item.variations.Count))
        );

    /// <summary>The items of one group in their first looks, and no others.</summary>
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
        (roomSceneRender, characterScene, animationPlayer) = (null, null, null);
        visualObjectBehaviours.ForEach(item => item.characterBehaviour = null);
    }
}
