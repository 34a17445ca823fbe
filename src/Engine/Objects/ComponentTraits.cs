using System.Collections.Concurrent;
using System.Reflection;

namespace Corvella.Engine;

/// <summary>Which callbacks a component class overrides. The loop calls only these.</summary>
internal sealed class ComponentTraits
{
    private const BindingFlags AnyVisibility = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, ComponentTraits> Known = new();

    private ComponentTraits(Type type)
    {
        HasUpdate = Overrides(type, nameof(Component.Update)) || Overrides(type, nameof(Component.Start));
        HasLateUpdate = Overrides(type, nameof(Component.LateUpdate));
    }

    /// <summary>Whether the class overrides Update, or Start, which the loop calls before the first Update.</summary>
    public bool HasUpdate { get; }

    public bool HasLateUpdate { get; }

    public static ComponentTraits Of(Type type) => Known.GetOrAdd(type, static t => new ComponentTraits(t));

    private static bool Overrides(Type type, string callback)
    {
        MethodInfo? method = type.GetMethod(callback, AnyVisibility, Type.EmptyTypes);
        return method?.DeclaringType != typeof(Component);
    }
}
