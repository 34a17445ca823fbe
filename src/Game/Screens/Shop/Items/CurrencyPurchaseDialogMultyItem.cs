using System.Numerics;
using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>A column on a page of the shop, with a slot for each small button.</summary>
public sealed class CurrencyPurchaseDialogMultyItem(SceneObject[] parents) : Component
{
    public static SceneObject Create(int slots)
    {
        Vector2 size = CurrencyPurchaseDialogSmallItem.Size;
        float step = (ShopPage.ColumnSize.Y - size.Y) / Math.Max(1, slots - 1);
        SceneObject[] parents =
        [
            .. Enumerable.Range(0, slots).Select(i => Ui.Node("Slot", UiBox.Top(size.X, size.Y, down: i * step))),
        ];
        return Ui.Node(
            "Group",
            UiBox.Middle(ShopPage.ColumnSize.X, ShopPage.ColumnSize.Y),
            new CurrencyPurchaseDialogMultyItem(parents),
            parents
        );
    }

    public void Init(List<ShopElement> items)
    {
        for (int i = 0; i < items.Count; i++)
        {
            items[i].Object.SetParent(parents[i % parents.Length]);
        }
    }
}
