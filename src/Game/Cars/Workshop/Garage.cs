using Corvella.Engine;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>The way from the home into the workshop. Its screens are made at the first visit, so they cost the start nothing.</summary>
public static class Garage
{
    /// <summary>Some car isn't finished.</summary>
    public static bool HasWork => CarsDB.instance.carsList.Exists(static car => !car.isPassed);

    public static void Open()
    {
        NavigationManager stack = NavigationManager.instance!;
        stack.Push(stack.GetObject<AssembleCarScreen>() ?? AddScreens(stack));
    }

    /// <summary>Right behind the present screen, so that the board and all dialogs are drawn over them.</summary>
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
