using Corvella.Engine;

namespace Corvella.Rooms;

/// <content>Creates the items of a room from its drawing.</content>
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

    public void DestroyAllObjectBehaviours()
    {
        foreach (SceneObject child in offsetTransform.Children.ToArray())
        {
            child.Get<VisualObjectBehaviour>()?.DestroySelf();
        }

        visualObjectBehaviours.Clear();
    }
}
