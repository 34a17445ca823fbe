using Corvella.Engine;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>
/// Opens the workshop from the home screen. Its screens are created at the first visit, so that the game starts faster.
/// </summary>
public static class Garage
{
    /// <summary>Whether any car is unfinished.</summary>
    public static bool HasWork => CarsDB.instance.carsList.Exists(static car => !car.isPassed);

    public static void Open()
    {
        NavigationManager stack = NavigationManager.instance!;
        stack.Push(stack.GetObject<AssembleCarScreen>() ?? AddScreens(stack));
    }

    /// <summary>
    /// Adds the screens right after the home screen, so that the board and all dialogs are drawn above them.
    /// </summary>
    private static AssembleCarScreen AddScreens(NavigationManager stack)
    {
        SceneObject home = stack.CurrentScreen!;
        GarageView view = GarageView.Create();
        SceneObject workshop = AssembleCarScreen.Create(view);
        SceneObject[] screens = [view.Object, workshop, CompletionDialog.Create(), ScrollableSelectCarScreen.Create()];
        foreach ((int index, SceneObject screen) in screens.Index())
        {
            screen.SetActive(false);
            screen.SetParent(home.Parent);
            screen.SiblingIndex = home.SiblingIndex + 1 + index;
            stack.objectsList.Add(new NavigationManager.ObjectDefinition(screen));
        }

        return workshop.Get<AssembleCarScreen>()!;
    }
}
