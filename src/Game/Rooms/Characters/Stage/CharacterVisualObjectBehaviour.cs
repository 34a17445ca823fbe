using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>A copy of an item in the characters' space. It hides the characters behind the item.</summary>
public sealed class CharacterVisualObjectBehaviour : Component
{
    private bool isInitializedForRuntime;

    /// <summary>Copies of the item's variations, in the same order.</summary>
    public List<CharacterVisualObjectVariation> allVariations { get; } = [];

    /// <summary>The item's solid shape. Null for an item that hides nobody.</summary>
    public CharacterVisualObjectSceneItem? sceneItem { get; set; }

    public Vector3 lookAtPosition => sceneItem?.lookAtPosition ?? Vector3.Zero;

    public bool isLookAtPositionDefined => sceneItem?.isLookAtPositionDefined ?? false;

    public void Init(VisualObjectBehaviour item, RoomCharacterScene scene)
    {
        allVariations.Clear();
        allVariations.AddRange(item.allVariations.Select(variation => CreateVariation(variation, scene)));
    }

    /// <summary>Shows the variation with this index. -1 hides the item.</summary>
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
