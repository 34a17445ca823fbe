using System.Numerics;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>
/// A column for the shop's strip whose items share one parent, which may stack them as it likes. The game doesn't use
/// it: <see cref="ShopPage"/> says where each card stands.
/// </summary>
public sealed class CurrencyPurchaseDialogColumn(SceneObject parent, UiBox containingRectangle) : Component
{
    public Vector2 GetSize() => containingRectangle.Size;

    public void Init(List<SceneObject> items) => items.ForEach(item => item.SetParent(parent));
}
