using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>
/// A screen in front of the game's own screens. It is created when it is first used, to keep the start of the game
/// fast.
/// </summary>
public abstract class PaymentScreen<T> : InstanceComponentBase<T>
    where T : PaymentScreen<T>, new()
{
    public static new T Instance => InstanceOrNull ?? Create();

    /// <summary>The screen, or null if it hasn't been created yet.</summary>
    protected static T? InstanceOrNull => InstanceComponentBase<T>.Instance;

    /// <summary>A screen is in front of payment screens with a lower number.</summary>
    protected abstract int SortingOrder { get; }

    /// <summary>Creates the screen's content, as large as the window.</summary>
    protected abstract SceneObject Compose();

    private static T Create()
    {
        T screen = new();
        Overlay layer = new() { LayerOffset = 110 + (10 * screen.SortingOrder) };
        SceneObject content = screen.Compose();
        SceneObject root = Ui.Node(typeof(T).Name, UiBox.Middle(1080, 1920), new Canvas(), layer, screen, content);
        root.KeepAcrossScenes();
        return screen;
    }
}
