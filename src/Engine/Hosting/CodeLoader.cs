using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// Prepares code before its first use, on any thread. A method that was compiled ahead of time must still be linked at
/// its first call, and the first explosion calls hundreds of methods. Lists and comparisons of our own structs are only
/// compiled at their first use.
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
    private static readonly MethodInfo Comparison = typeof(CodeLoader).GetMethod(nameof(Compare), Own)!;

    /// <summary>Prepares all code in the namespace of a type.</summary>
    public static void LoadNamespaceOf(Type member)
    {
        LoadStructsBeside(member);
        IEnumerable<MethodBase> methods = TypesBeside(member)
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

    /// <summary>Prepares only the lists and comparisons of structs in the namespace of a type.</summary>
    public static void LoadStructsBeside(Type member)
    {
        Type[] types = [.. TypesBeside(member)];
        IEnumerable<Type> listed = types
            .SelectMany(static type => type.GetFields(Own))
            .Select(ListedStruct)
            .OfType<Type>();
        foreach (Type item in listed.Distinct())
        {
            ListUse.MakeGenericMethod(item).Invoke(null, null);
        }

        foreach (Type value in types.Where(IsComparedStruct))
        {
            Comparison.MakeGenericMethod(value).Invoke(null, null);
        }
    }

    private static IEnumerable<Type> TypesBeside(Type member) =>
        member
            .Assembly.GetTypes()
            .Where(type => type.Namespace == member.Namespace && !type.IsSubclassOf(typeof(Delegate)));

    private static Type? ListedStruct(FieldInfo field) =>
        field.FieldType is { ContainsGenericParameters: false, GenericTypeArguments: [{ IsValueType: true } item] } type
        && type.GetGenericTypeDefinition() == typeof(List<>)
            ? item
            : null;

    private static bool IsComparedStruct(Type type) =>
        type is { IsValueType: true, IsByRefLike: false, ContainsGenericParameters: false }
        && type.IsAssignableTo(typeof(IEquatable<>).MakeGenericType(type));

    private static void Compare<T>()
        where T : struct => _ = EqualityComparer<T>.Default.Equals(default, default);

    /// <summary>Uses a list in all usual ways, so that their code is compiled.</summary>
    private static void UseListOf<T>()
        where T : struct
    {
        List<T> list = [];
        list.Add(default);
        list[list.Count - 1] = CollectionsMarshal.AsSpan(list)[0];
        foreach (T _ in list) { }

        _ = list[0];
        list.RemoveRange(0, 1);
        list.Clear();
    }
}
