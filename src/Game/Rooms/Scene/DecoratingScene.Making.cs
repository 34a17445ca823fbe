using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <content>Putting a room together from its drawing, and looking it over.</content>
public sealed partial class DecoratingScene
{
    public void CreateSceneBehaviours(GraphicsSceneConfig drawing)
    {
        DestroyAllObjectBehaviours();
        config = drawing;
        rootTransform.SetParent(Object);
        offsetTransform.SetParent(rootTransform);
        drawing.objects.ForEach(CreateVisualObjectBehaviour);
    }

    public void CreateVisualObjectBehaviour(GraphicsSceneConfig.VisualObject vo)
    {
        VisualObjectBehaviour item = new SceneObject(vo.name, offsetTransform).Add<VisualObjectBehaviour>();
        item.Init(vo);
        if (item.isPlayerControlledObject)
        {
            visualObjectBehaviours.Add(item);
        }
    }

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

    public void DestroyAllObjectBehaviours()
    {
        foreach (SceneObject child in offsetTransform.Children.ToArray())
        {
            child.Get<VisualObjectBehaviour>()?.DestroySelf();
        }

        visualObjectBehaviours.Clear();
    }
}
