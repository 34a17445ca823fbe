using Corvella.Engine;
using Corvella.Payments;
using VxMatch3;

namespace Corvella.Game.Tests.Screens;

/// <summary>Dialogs that lie over one another.</summary>
public sealed class CoveredDialogsTests : PlayedRoad
{
    /// <summary>The later of two covers the earlier, as long as no part of either claims a layer or an order of its own.</summary>
    [Fact]
    public void Nothing_of_a_covered_dialog_is_drawn_after_what_covers_it()
    {
        HashSet<string> opened = [];
        HashSet<string> strays = [];
        Array.ForEach(EveryDialog.OverHome(), Look);
        Game.Stack.PopAbove(Game.Home);
        Game.Board.Show(new Match3GameParams { level = Stages.currentStage.levelReference.level });
        WaitForBoard();
        Array.ForEach(EveryDialog.OverBoard(), Look);

        Assert.Empty(strays);
        Assert.InRange(opened.Count, 19, 40);

        void Look((string Name, Action Open) way)
        {
            way.Open();
            Game.Run(0.5f);
            foreach (SceneObject dialog in Dialogs().Where(static dialog => dialog.ActiveInTree))
            {
                opened.Add(dialog.Name);
                strays.UnionWith(
                    dialog
                        .GetAllInChildren<Renderer>()
                        .Where(part => HeightIn(dialog, part) != (0, 0))
                        .Select(part => $"{part.Object.Name} of {dialog.Name}")
                );
            }
        }
    }

    private IEnumerable<SceneObject> Dialogs() =>
        [
            .. Game.Stack.GetObject<Dialog>()!.Object.Parent!.Children,
            DepositInfoUI.Instance.Object,
            CreditCardUI.Instance.Object,
        ];

    private static (int Layer, int Order) HeightIn(SceneObject dialog, Renderer part)
    {
        int layer = part.SortingLayer;
        for (SceneObject at = part.Object; at != dialog; at = at.Parent!)
        {
            layer += at.Get<Overlay>()?.Layers ?? 0;
        }

        return (layer, part.SortingOrder);
    }
}
