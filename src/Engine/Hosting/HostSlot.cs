namespace Corvella.Engine;

/// <summary>
/// A value of which every host has its own. All that would be static state stands in such slots: a new host starts
/// clean, and hosts on different threads don't meet.
/// </summary>
public sealed class HostSlot<T>
    where T : class
{
    private readonly int index = Host.NewSlot();
    private readonly Func<T>? maker;

    /// <param name="maker">Makes the value when a host first asks for it; without one it starts as null.</param>
    public HostSlot(Func<T>? maker = null) => this.maker = maker;

    public T? Value
    {
        get
        {
            ref object? slot = ref Host.Current.Slot(index);
            if (slot is null && maker is not null)
            {
                // The maker may ask for other slots and so move them: find the place again.
                T made = maker();
                Host.Current.Slot(index) = made;
                return made;
            }

            return (T?)slot;
        }
        set => Host.Current.Slot(index) = value;
    }
}
