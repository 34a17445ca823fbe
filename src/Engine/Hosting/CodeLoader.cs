using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// Makes code ready before it is needed, on any thread. Though compiled ahead of time, a method is linked at its first
/// call, and a first explosion calls hundreds; a list of our own structs is even compiled then.
/// </summary>
public static class CodeLoader
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Instance
        | BindingFlags.Static;

    private static readonly MethodInfo ListUse = typeof(CodeLoader).GetMethod(nameof(UseListOf), Own)!;

    public static void LoadNamespaceOf(Type member)
    {
        Type[] types =
        [
            .. member
                .Assembly.GetTypes()
                .Where(type => type.Namespace == member.Namespace && !type.IsSubclassOf(typeof(Delegate))),
        ];
        foreach (
            Type item in types
                .SelectMany(static type => type.GetFields(Own))
                .Select(ListedStruct)
                .OfType<Type>()
                .Distinct()
        )
        {
            ListUse.MakeGenericMethod(item).Invoke(null, null);
        }

        IEnumerable<MethodBase> methods = types.SelectMany(static type =>
            type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own))
        );
        foreach (
            MethodBase method in methods.Where(static method =>
                method is { IsAbstract: false, ContainsGenericParameters: false }
            )
        )
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }

    private static Type? ListedStruct(FieldInfo field) =>
        field.FieldType is { ContainsGenericParameters: false, GenericTypeArguments: [{ IsValueType: true } item] } type
        && type.GetGenericTypeDefinition() == typeof(List<>)
            ? item
            : null;

    /// <summary>Does with a list what is commonly done with one.</summary>
    private static void UseListOf<T>()
        where T : struct
    {
        List<T> list = [];
        list.Add(default);
        list[list.Count - 1] = CollectionsMarshal.AsSpan(list)[0];
        foreach (T _ in list) { }

        _ = list[0];
        list.Clear();
    }
}
