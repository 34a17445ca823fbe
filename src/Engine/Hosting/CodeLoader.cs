using System.Reflection;
using System.Runtime.CompilerServices;

namespace Corvella.Engine;

/// <summary>
/// Makes code ready before it is needed, on any thread. Though compiled ahead of time, a method is linked at its first
/// call, and a first explosion calls hundreds.
/// </summary>
public static class CodeLoader
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Instance
        | BindingFlags.Static;

    public static void LoadNamespaceOf(Type member)
    {
        IEnumerable<MethodBase> methods = member
            .Assembly.GetTypes()
            .Where(type => type.Namespace == member.Namespace && !type.IsSubclassOf(typeof(Delegate)))
            .SelectMany(static type => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)));
        foreach (
            MethodBase method in methods.Where(static method =>
                method is { IsAbstract: false, ContainsGenericParameters: false }
            )
        )
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
