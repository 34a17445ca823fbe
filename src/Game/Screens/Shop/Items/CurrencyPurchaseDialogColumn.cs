using System.Numerics;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>
/// A column of offers that their common parent arranges. Unused: <see cref="ShopPage"/> positions each card.
/// </summary>
public sealed class CurrencyPurchaseDialogColumn(SceneObject parent, UiBox containingRectangle) : Component
{
    public Vector2 GetSize() => containingRectangle.Size;

    public void Init(List<SceneObject> items) => items.ForEach(item => item.SetParent(parent));
}
