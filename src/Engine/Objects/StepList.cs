namespace Corvella.Engine;

/// <summary>
/// The running components in the order in which they were enabled. Callbacks may enable, disable and destroy
/// components. A component enabled during a step is updated from the next step on; a disabled one is skipped at once.
/// </summary>
internal sealed class StepList
{
    private readonly List<Component> updated = new(1024);
    private readonly List<Component> lateUpdated = new(512);

    public void Add(Component component)
    {
        // A component that was disabled and enabled again within a step is still in the lists.
        if (component.IsListed)
        {
            return;
        }

        component.IsListed = component.Traits.HasUpdate || component.Traits.HasLateUpdate;
        if (component.Traits.HasUpdate)
        {
            updated.Add(component);
        }

        if (component.Traits.HasLateUpdate)
        {
            lateUpdated.Add(component);
        }
    }

    public void Update()
    {
        int count = updated.Count;
        for (int i = 0; i < count; i++)
        {
            Component component = updated[i];
            if (component.IsRunning && !component.HasStarted)
            {
                component.HasStarted = true;
                component.Start();
            }

            if (component.IsRunning)
            {
                component.Update();
            }
        }

        count = lateUpdated.Count;
        for (int i = 0; i < count; i++)
        {
            if (lateUpdated[i].IsRunning)
            {
                lateUpdated[i].LateUpdate();
            }
        }

        DropStopped(updated);
        DropStopped(lateUpdated);
    }

    private static void DropStopped(List<Component> components)
    {
        int kept = 0;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].IsRunning)
            {
                components[kept++] = components[i];
            }
            else
            {
                components[i].IsListed = false;
            }
        }

        components.RemoveRange(kept, components.Count - kept);
    }
}
