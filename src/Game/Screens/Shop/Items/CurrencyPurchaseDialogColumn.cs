using System.Numerics;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>
/// A column of the shop's strip whose items are arranged by their common parent. The game doesn't use it:
/// <see cref="ShopPage"/> places each card.
/// </summary>
public sealed class CurrencyPurchaseDialogColumn(SceneObject parent, UiBox containingRectangle) : Component
{
    public Vector2 GetSize() => containingRectangle.Size;

    public void Init(List<SceneObject> items) => items.ForEach(item => item.SetParent(parent));
}
