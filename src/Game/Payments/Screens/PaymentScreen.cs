using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>
/// A layer of the payment's own above the game's screens. It is made when it is first wanted: who never pays, never
/// waits for it.
/// </summary>
public abstract class PaymentScreen<T> : InstanceComponentBase<T>
    where T : PaymentScreen<T>, new()
{
    public static new T Instance => Made ?? Make();

    /// <summary>Null until it was first wanted.</summary>
    protected static T? Made => InstanceComponentBase<T>.Instance;

    /// <summary>Its place among the payment's layers, from the lowest up.</summary>
    protected abstract int Height { get; }

    /// <summary>What it shows, as large as the window.</summary>
    protected abstract SceneObject Compose();

    private static T Make()
    {
        T screen = new();
        Overlay layer = new() { Layers = 110 + (10 * screen.Height) };
        Ui.Node(typeof(T).Name, UiBox.Middle(1080, 1920), new Canvas(), layer, screen, screen.Compose())
            .KeepAcrossScenes();
        return screen;
    }
}
