using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>An item in the room, with one of its looks, and with an outline if it can be bought.</summary>
public sealed class VisualObjectBehaviour : Component
{
    private SceneObject? markersTransform;

    public GraphicsSceneConfig.VisualObject visualObject { get; private set; } = null!;

    public List<VisualObjectVariation> variations { get; } = [];

    public VisualObjectVariation? defaultVariation { get; private set; }

    /// <summary>The looks that can be chosen, then the old look.</summary>
    public List<VisualObjectVariation> allVariations { get; } = [];

    /// <summary>The item's copy in the characters' space; null in a room without characters.</summary>
    public CharacterVisualObjectBehaviour? characterBehaviour { get; set; }

    public DecoratingSceneConfig.VisualObjectOverride? visualObjectOverride { get; private set; }

    /// <summary>The chosen look, or the first if this version of the game doesn't have the chosen one.</summary>
    public VisualObjectVariation activeVariation =>
        variations.ElementAtOrDefault(visualObject.ownedVariationIndex) ?? variations[0];

    /// <summary>The look that belongs to the player's progress; null for an empty place.</summary>
    public VisualObjectVariation? dueVariation =>
        isPlayerControlledObject && visualObject.isOwned ? activeVariation : defaultVariation;

    public bool isPlayerControlledObject => variations.Count > 0;

    public bool hasDefaultVariation => defaultVariation is not null;

    public Vector3 iconHandlePosition =>
        visualObject.iconHandlePosition + (visualObjectOverride?.iconHandlePositionOffset ?? default);

    public Vector3 iconHandleScale => visualObjectOverride?.iconHandlePositionScale ?? Vector3.One;

    public Quaternion iconHandleRotation =>
        visualObjectOverride is { } change ? LeftHanded.Euler(change.iconHandleRotation) : Quaternion.Identity;

    /// <summary>The width of the widest look, in pixels of the drawing.</summary>
    public int widthOfLooks =>
        variations
            .SelectMany(static look => look.Bodies)
            .Select(static layer => layer.visualSprite.width)
            .DefaultIfEmpty()
            .Max();

    public void Init(GraphicsSceneConfig.VisualObject data)
    {
        visualObject = data;
        variations.AddRange(data.variations.Select(CreateVariation));
        defaultVariation = data.defaultVariation is { } old ? CreateVariation(old) : null;
        ShowVariation(defaultVariation);
    }

    public void Init(RoomsBackend.RoomAccessor roomAccessor) => visualObject.Init(roomAccessor);

    public void InitRuntimeData(DecoratingSceneConfig.RoomConfig? roomConfig)
    {
        SceneObjectsDB.SceneObjectInfo info = visualObject.sceneObjectInfo;
        visualObjectOverride = roomConfig is not null && info.isVisualObjectOverriden ? info.objectOverride : null;
        if (
            Host.Current.IsForDeveloper
            && roomConfig?.GetObjectOverride(visualObject.name) is { isSettingSaved: false } tried
        )
        {
            visualObjectOverride = tried;
        }
    }

    public void SetVisualState() => ShowVariation(dueVariation);

    /// <summary>Shows the look with this index. Any other number hides the item.</summary>
    public void ShowVariationBehaviour(int index) => ShowVariation(variations.ElementAtOrDefault(index));

    public void ShowVariation(VisualObjectVariation? variation)
    {
        foreach (VisualObjectVariation look in allVariations)
        {
            look.SetActive(look == variation);
        }

        characterBehaviour?.ShowGlobalVariation(variation is null ? -1 : allVariations.IndexOf(variation));
    }

    public void Hide() => ShowVariation(variation: null);

    /// <summary>Starts to load all looks, because the player is about to choose one.</summary>
    public void ReadLooksAhead()
    {
        foreach (VisualObjectVariation look in variations)
        {
            look.Pictures.ForEach(SpriteMemory.ReadAhead);
            look.thumbnailSprite?.ReadAhead();
        }
    }

    public void ReleaseUnseenLooks()
    {
        foreach (VisualObjectVariation look in allVariations.Where(static look => !look.Object.ActiveSelf))
        {
            look.Pictures.ForEach(SpriteMemory.Release);
        }
    }

    /// <summary>Creates the outlines on the first call.</summary>
    /// <param name="template">Creates an object with a <see cref="DistortedSprite"/>.</param>
    public void InitMarkers(Func<SceneObject> template)
    {
        if (!isPlayerControlledObject || markersTransform is not null)
        {
            return;
        }

        markersTransform = new SceneObject("markers", Object) { ActiveSelf = false };
        foreach (ShapeGraphShape line in visualObject.dashLines)
        {
            DistortedSprite marker = template().Get<DistortedSprite>()!;
            marker.Object.SetParent(markersTransform);
            marker.sortingSettings.sortingOrder = visualObject.depthForMarkerLines;
            Vector3[] corners = [.. line.points.Take(4).Select(static point => new Vector3(point, 0))];
            if (line.GetOrientation() == ShapeGraphShape.Orientation.CCW)
            {
                Array.Reverse(corners);
            }

            marker.bl = corners[0];
            marker.tl = corners[1];
            marker.tr = corners[2];
            marker.br = corners[3];
            marker.CreateGeometry();
        }
    }

    public void SetMarkersActive(bool active) => VxUtil.SetActive(markersTransform, active);

    public void DestroySelf()
    {
        variations.Clear();
        Object.Destroy();
    }

    private VisualObjectVariation CreateVariation(GraphicsSceneConfig.Variation data)
    {
        VisualObjectVariation look = new SceneObject(data.name, Object).Add<VisualObjectVariation>();
        look.Init(this, data);
        allVariations.Add(look);
        return look;
    }
}
