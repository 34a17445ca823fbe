using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>
/// A copy of the car's colliders for taps. It stays in place while the pieces jump, swing or wait to be fitted.
/// </summary>
public sealed class CarModelColliders : Component
{
    public void Init(CarModel model)
    {
        // Remove earlier copies.
        while (Object.Children is [.., var last])
        {
            last.Destroy();
        }

        foreach (CarModelPart part in model.parts)
        {
            part.colliderRoot = new SceneObject(part.Object.Name, Object);
            CopyChildren(part.Object, part.colliderRoot, new State(part));
        }
    }

    private static void CopyChildren(SceneObject source, SceneObject copy, State state)
    {
        VxUtil.CopyWorldTransform(source, copy);
        foreach (SceneObject child in source.Children)
        {
            Copy(child, copy, state.ForChild(child));
        }
    }

    private static void Copy(SceneObject source, SceneObject parent, State state)
    {
        SceneObject copy = new(source.Name, parent);
        if (source.Get<Collider>() is { } collider)
        {
            VxUtil.CopyWorldTransform(source, copy);
            copy.Add(collider.Copy());
            copy.Add(new PartCollider { part = state.part, subpart = state.subpart });

            // Taps must only hit the copy. The originals in a collider subtree are inactive already.
            if (!state.isInColliderSubtree)
            {
                collider.Enabled = false;
            }
        }

        // A paint target contains copies of pieces that have colliders already.
        if (source.Get<PaintTransformation>() is null)
        {
            CopyChildren(source, copy, state);
        }

        if (copy is { Components: [], Children: [] })
        {
            copy.Destroy();
        }
    }

    /// <summary>The part and piece that the copied object belongs to.</summary>
    private readonly record struct State(
        CarModelPart part,
        CarModelSubpart? subpart = null,
        bool isInColliderSubtree = false
    )
    {
        public State ForChild(SceneObject child) =>
            new(
                part,
                child.Get<CarModelSubpart>() ?? subpart,
                isInColliderSubtree || child.IsMarked(NameMarks.Collider)
            );
    }
}
