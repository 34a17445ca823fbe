using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>An item's copy among the characters, which follows its changes of look and hides whoever stands behind it.</summary>
public sealed class CharacterVisualObjectBehaviour : Component
{
    private bool isInitializedForRuntime;

    /// <summary>In the item's own order: the default look last.</summary>
    public List<CharacterVisualObjectVariation> allVariations { get; } = [];

    /// <summary>Its solid shape; an item without one hides nobody.</summary>
    public CharacterVisualObjectSceneItem? sceneItem { get; set; }

    public Vector3 lookAtPosition => sceneItem?.lookAtPosition ?? Vector3.Zero;

    public bool isLookAtPositionDefined => sceneItem?.isLookAtPositionDefined ?? false;

    public void Init(VisualObjectBehaviour item, RoomCharacterScene scene)
    {
        allVariations.Clear();
        allVariations.AddRange(item.allVariations.Select(variation => CreateVariation(variation, scene)));
    }

    /// <summary>Shows the look with that index among all; any other number shows none.</summary>
    public void ShowGlobalVariation(int index)
    {
        for (int i = 0; i < allVariations.Count; i++)
        {
            allVariations[i].SetActive(i == index);
        }

        bool isShown = index >= 0 && index < allVariations.Count;
        sceneItem?.SetActive(isShown);
        if (isShown)
        {
            InitForRuntime();
        }
    }

    public void Hide() => ShowGlobalVariation(-1);

    private CharacterVisualObjectVariation CreateVariation(VisualObjectVariation variation, RoomCharacterScene scene)
    {
        CharacterVisualObjectVariation copy = new SceneObject(
            variation.Object.Name,
            Object
        ).Add<CharacterVisualObjectVariation>();
        copy.Init(variation, scene);
        return copy;
    }

    private void InitForRuntime()
    {
        if (isInitializedForRuntime || sceneItem is null)
        {
            return;
        }

        isInitializedForRuntime = true;
        sceneItem.InitForRuntime();
        allVariations.ForEach(variation => variation.SetStencilIndex(sceneItem.stencilIndex));
    }
}
