using Corvella.Framework;

namespace Corvella.Rooms;

/// <content>The game doesn't use these methods.</content>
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

    /// <summary>Shows a random variation of every item.</summary>
    public void ShowAll() =>
        visualObjectBehaviours.ForEach(static item =>
            item.ShowVariationBehaviour(AnimRandom.Range(0, item.variations.Count))
        );

    /// <summary>Shows only the items of one group, in their first variation.</summary>
    public void ShowGroup(int groupIndex)
    {
        foreach (VisualObjectBehaviour item in visualObjectBehaviours)
        {
            bool isInGroup = item.visualObject.sceneObjectInfo.groupIndex == groupIndex;
            item.ShowVariation(isInGroup ? item.variations[0] : null);
        }
    }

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
