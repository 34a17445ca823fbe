using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Rooms;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>What one star buys: the wheels, the engine, the body. It is made of subparts, which are fitted one by one.</summary>
public sealed class CarModelPart : Component
{
    public CarModel model { get; private set; } = null!;

    public CarPartInfo partInfo { get; init; } = new();

    public List<CarModelSubpart> subparts { get; } = [];

    public SceneObject? buttonHandleTransform { get; private set; }

    /// <summary>A part that has any is sprayed instead of fitted.</summary>
    public List<PaintTransformation> paintTransformations { get; } = [];

    /// <summary>What takes the taps on this part.</summary>
    public SceneObject? colliderRoot { get; set; }

    /// <summary>Owned, and not replaced by another part.</summary>
    public bool shouldShow => partInfo.isOwned && !isReplaced;

    public IEnumerable<CarModelSubpart> subpartsWithVariantHandles =>
        subparts.Where(static subpart => subpart.variantHandle is not null);

    /// <summary>The doors and lids.</summary>
    public IEnumerable<CarModelSubpart> subpartsWithInteraction =>
        subparts.Where(static subpart => subpart.subpartInfo.rotateSettings.enabled);

    public CarModelInfo.VariantGroup? firstVariantGroup =>
        subparts.Select(static subpart => subpart.firstVariantGroup).FirstOrDefault(static group => group is not null);

    public Vector3 buttonHandlePosition => (buttonHandleTransform ?? Object).WorldPosition;

    public Vector3 directionHandlePosition =>
        buttonHandlePosition + (subparts is [var first, ..] ? first.subpartInfo.offset : Vector3.Zero);

    private bool isReplaced
    {
        get
        {
            foreach (CarModelPart other in model.parts)
            {
                if (partInfo.hideWhenAnyActive.Contains(other.partInfo.name) && other.partInfo.isOwned)
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>Sorts the object's children by what they are for.</summary>
    public void Init(CarModel model)
    {
        this.model = model;
        partInfo.name = Object.Name;
        (colliderRoot, buttonHandleTransform) = (null, null);
        paintTransformations.Clear();
        subparts.Clear();
        foreach (SceneObject child in Object.Children)
        {
            TakeIn(child);
        }
    }

    public void InitForRuntime(RoomsBackend.RoomAccessor roomAccessor) => partInfo.InitForRuntime(model, roomAccessor);

    public void SetActiveIfOwned()
    {
        bool isShown = shouldShow;
        Object.SetActive(isShown);
        subparts.ForEach(static subpart => subpart.Show());
        VxUtil.SetActive(colliderRoot, isShown);
    }

    public void ShowSubpartsIfRemoving()
    {
        foreach (CarModelSubpart subpart in subparts.Where(static subpart => subpart.subpartInfo.removing))
        {
            subpart.Show(force: true);
        }
    }

    /// <summary>
    /// Lets what this part replaces stand until the next refresh, so that the car doesn't hover while it waits for its
    /// wheels. A part with an old piece to take off shows that instead.
    /// </summary>
    public void ShowReplacedParts()
    {
        if (!subparts.Exists(static subpart => subpart.subpartInfo.removing))
        {
            model
                .parts.FindAll(old =>
                    old.partInfo.isOwned && old.partInfo.hideWhenAnyActive.SequenceEqual([partInfo.name])
                )
                .ForEach(VxUtil.Show);
        }
    }

    public void HideSubparts() => subparts.ForEach(static subpart => subpart.Hide());

    /// <summary>Moves the subparts out by a share of the exploded view's distance; one that is out takes no taps.</summary>
    public void SetExplodeOffset(float nTime)
    {
        VxUtil.SetActive(colliderRoot, nTime <= 0 && shouldShow);
        foreach (CarModelSubpart subpart in subparts)
        {
            subpart.SetExplodeOffset(nTime, CarsDB.instance.explosionSettings.distanceFromCenter);
        }
    }

    /// <summary>Fits the part, with the player's help where it asks for that.</summary>
    public IEnumerator AnimateIn(AssembleCarScreen screen) => Routine.Of(new PartInstallation(this, screen).Run());

    /// <summary>Has the player unscrew an old piece and drag it off.</summary>
    public IEnumerator RemoveSubpart(CarModelSubpart subpart, AssembleCarScreen screen) =>
        Routine.Of(new PartInstallation(this, screen).Remove(subpart));

    private void TakeIn(SceneObject child)
    {
        if (child.IsMarked(NameMarks.Collider))
        {
            child.SetActive(false);
        }
        else if (child.IsMarked(NameMarks.Handle))
        {
            buttonHandleTransform = child;
        }
        else if (child.IsMarked(NameMarks.Ignore))
        {
            return;
        }
        else if (child.Get<PaintTransformation>() is { } target)
        {
            paintTransformations.Add(target);
            child.SetActive(false);
        }
        else
        {
            CarModelSubpart subpart = child.Get<CarModelSubpart>() ?? child.Add<CarModelSubpart>();
            subpart.Init(this);
            subparts.Add(subpart);
        }
    }
}
