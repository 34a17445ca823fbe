using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>One piece of a part that moves as a whole: a wheel, a seat, a door.</summary>
public sealed partial class CarModelSubpart : Component
{
    private SceneObject? handle;
    private Vector3 explodedBy;

    public CarModelPart part { get; private set; } = null!;

    public CarSubPartInfo subpartInfo { get; init; } = new();

    public Vector3 scaleAtStart { get; private set; }

    /// <summary>Its seat.</summary>
    public Vector3 localPositionAtStart { get; private set; }

    public List<SubpartVariant> variants { get; } = [];

    public List<VariantModification> variantModifications { get; } = [];

    /// <summary>The seats of its nuts, in the order in which they are turned.</summary>
    public List<SceneObject> nutTransforms { get; } = [];

    public SceneObject? variantHandle { get; private set; }

    public string displayName => VxUtil.HasText(subpartInfo.displayName) ? subpartInfo.displayName : Object.Name;

    public SceneObject handleTransform => handle ?? Object;

    public Vector3 buttonHandlePosition => handleTransform.WorldPosition;

    /// <summary>Where its handle is while it is shut and in its seat.</summary>
    public Vector3 handlePositionAtStart { get; private set; }

    public bool HasNutAnimations => nutTransforms.Count > 0;

    /// <summary>The group that a tap on it opens: that of its looks before that of its paint.</summary>
    public CarModelInfo.VariantGroup? firstVariantGroup =>
        variants
            .Select(static variant => variant.variantGroup)
            .Concat(variantModifications.Select(swap => part.model.modelInfo.GetVariantGroup(swap.groupName)))
            .FirstOrDefault(static group => group is not null);

    /// <summary>Takes where the object stands as its seat, and sorts its children by what they are for.</summary>
    public void Init(CarModelPart part)
    {
        this.part = part;
        (scaleAtStart, localPositionAtStart) = (Object.LocalScale, Object.LocalPosition);
        (handle, variantHandle) = (null, null);
        variants.Clear();
        nutTransforms.Clear();
        if (subpartInfo.rotateSettings is { enabled: true } hinge && hinge.forwardDirection == Vector3.Zero)
        {
            hinge.forwardDirection = ForwardOf(Object);
        }

        foreach (SceneObject child in Object.Children)
        {
            TakeIn(child);
        }

        handlePositionAtStart = buttonHandlePosition;
    }

    /// <summary>Shows it in the chosen look and paint; an old piece only by force.</summary>
    public void Show(bool force = false)
    {
        Object.SetActive(force || !subpartInfo.removing);
        ShowActiveVariant();
        foreach (VariantModification swap in variantModifications)
        {
            if (swap.IsApplicable(part.model.SelectedIndexForVariantGroup(swap.groupName)))
            {
                swap.Apply();
            }
        }
    }

    public void Hide() => Object.SetActive(false);

    public void ShowActiveVariant() => variants.ForEach(static variant => variant.ShowIfInActiveVariant());

    public bool HasVariantForGroup(CarModelInfo.VariantGroup group) =>
        variants.Exists(variant => variant.info.groupName == group.name)
        || variantModifications.Exists(swap => swap.groupName == group.name);

    /// <summary>Places it at a share of the way from its seat to its offset.</summary>
    public void SetOffsetPosition(float p = 1) => MoveBy(subpartInfo.offset * Math.Clamp(p, 0, 1));

    public void SetExplodeOffset(float nTime, float distance)
    {
        Vector3 direction = subpartInfo.offset == Vector3.Zero ? Vector3.UnitY : DirectionOf(subpartInfo.offset);
        explodedBy = direction * distance * Math.Clamp(nTime, 0, 1);
        MoveBy(Vector3.Zero);
    }

    private static Vector3 ForwardOf(SceneObject node) => Vector3.Transform(Vector3.UnitZ, node.WorldRotation);

    private static Vector3 DirectionOf(Vector3 way) => way.Length() > 1e-5f ? Vector3.Normalize(way) : Vector3.Zero;

    /// <summary>From where it rests now, so that a piece which jumps in the exploded view stays out.</summary>
    private void MoveBy(Vector3 way) => Object.LocalPosition = localPositionAtStart + explodedBy + way;

    private void TakeIn(SceneObject child)
    {
        if (child.IsMarked(NameMarks.Nut))
        {
            nutTransforms.Add(child);
        }
        else if (child.IsMarked(NameMarks.Collider))
        {
            child.SetActive(false);
        }
        else if (child.IsMarked(NameMarks.VariantHandle))
        {
            variantHandle = child;
        }
        else if (child.IsMarked(NameMarks.Handle))
        {
            handle = child;
        }
        else if (child.IsMarked(NameMarks.Variant))
        {
            SubpartVariant variant =
                child.Get<SubpartVariant>()
                ?? child.Add(new SubpartVariant { info = { groupName = subpartInfo.variantGroup } });
            variant.Init(this);
            variant.info.index = variants.Count;
            variants.Add(variant);
        }
        else if (child.IsMarked(NameMarks.Rotate))
        {
            subpartInfo.rotateSettings.forwardDirection = ForwardOf(child);
        }
    }
}
