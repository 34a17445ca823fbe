using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>
/// Places the view of a piece or element. Actions, touches, hints and wobbles all move and scale the same view without
/// knowing of one another: each sets its own offset or factor, and the view shows them together.
/// </summary>
public sealed partial class TransformBehaviour : SlotComponentBehavoiour, IReusable
{
    private readonly List<TransformBehaviour> children = [];

    private Vector3 showMatchActionLocalScale_ = Vector3.One;
    private Vector3 slotLocalScale_ = Vector3.One;
    private Vector3 wobbleLocalScale_ = Vector3.One;
    private Vector3 localScale_ = Vector3.One;
    private Vector3 slotOffsetPosition_;
    private Vector3 localOffsetPosition_;
    private Vector3 localPotentialMatchOffsetPosition_;

    /// <summary>Shown while the piece counts for a goal.</summary>
    public SceneObject? partOfGoalContainer { get; init; }

    public SceneObject? shadowTransform { get; init; }

    /// <summary>The view ends with its component; otherwise somebody else sees to it.</summary>
    public bool destroyWhenRemovedFromGame { get; init; }

    /// <summary>Carries the sum of the offsets.</summary>
    public SceneObject? offsetTransform { get; init; }

    /// <summary>Carries the product of the scales.</summary>
    public SceneObject? scalerTransform { get; init; }

    /// <summary>Where attached views hang.</summary>
    public SceneObject? childrenContainer { get; init; }

    public Vector3 showMatchActionLocalScale
    {
        get => showMatchActionLocalScale_;
        set
        {
            showMatchActionLocalScale_ = value;
            ApplyScale();
        }
    }

    /// <summary>Follows the cell that holds the piece.</summary>
    public Vector3 slotLocalScale
    {
        get => slotLocalScale_;
        set
        {
            slotLocalScale_ = value;
            ApplyScale();
        }
    }

    public Vector3 wobbleLocalScale
    {
        get => wobbleLocalScale_;
        set
        {
            wobbleLocalScale_ = value;
            ApplyScale();
        }
    }

    /// <summary>The piece's own scale, which actions set.</summary>
    public Vector3 localScale
    {
        get => localScale_;
        set
        {
            localScale_ = value;
            ApplyScale();
        }
    }

    public Vector3 totalLocalScale => localScale_ * showMatchActionLocalScale_ * slotLocalScale_ * wobbleLocalScale_;

    /// <summary>Follows the cell that holds the piece.</summary>
    public Vector3 slotOffsetPosition
    {
        get => slotOffsetPosition_;
        set
        {
            slotOffsetPosition_ = value;
            ApplyPosition();
        }
    }

    /// <summary>Shakes and jumps.</summary>
    public Vector3 localOffsetPosition
    {
        get => localOffsetPosition_;
        set
        {
            localOffsetPosition_ = value;
            ApplyPosition();
        }
    }

    /// <summary>The nudge of a move hint.</summary>
    public Vector3 localPotentialMatchOffsetPosition
    {
        get => localPotentialMatchOffsetPosition_;
        set
        {
            localPotentialMatchOffsetPosition_ = value;
            ApplyPosition();
        }
    }

    public Vector3 localPosition
    {
        get => Object.LocalPosition;
        set => Object.LocalPosition = value;
    }

    public Quaternion localRotationOffset
    {
        set => Object.LocalRotation = value;
    }

    public void ApplyScale() => scalerTransform?.LocalScale = totalLocalScale;

    public void ApplyPosition() =>
        offsetTransform?.LocalPosition =
            slotOffsetPosition_ + localOffsetPosition_ + localPotentialMatchOffsetPosition_;

    public void SetPartOfGoalActive(bool active) => partOfGoalContainer?.SetActive(active);

    public void SetShadowActive(bool active) => shadowTransform?.SetActive(active);

    public Vector3 WorldToLocalPosition(Vector3 worldPosition) =>
        Object.Parent?.ToLocal(worldPosition) ?? worldPosition;

    /// <summary>Hangs another view onto this one, where it is.</summary>
    public void AddChild(TransformBehaviour? child)
    {
        if (child is not null)
        {
            child.Object.SetParent(childrenContainer, keepWorldPlace: true);
            children.Add(child);
        }
    }

    /// <summary>Stands where another view stands, as a cover does that moves with its piece.</summary>
    public void Follow(TransformBehaviour? other)
    {
        if (other is not null)
        {
            localPosition = other.localPosition;
            slotOffsetPosition = other.slotOffsetPosition;
        }
    }

    public void Forget()
    {
        showMatchActionLocalScale_ = slotLocalScale_ = wobbleLocalScale_ = localScale_ = Vector3.One;
        slotOffsetPosition_ = localOffsetPosition_ = localPotentialMatchOffsetPosition_ = Vector3.Zero;
        sortingSettings.Clear();
        foreach (TransformBehaviour child in children)
        {
            if (child.Object.Parent == childrenContainer)
            {
                child.ForceRemoveFromGame();
            }
        }

        children.Clear();
    }

    public void ForceRemoveFromGame() => LentView.GiveBack(Object);

    public override void RemoveFromGame()
    {
        if (destroyWhenRemovedFromGame)
        {
            LentView.GiveBack(Object);
        }
    }
}
