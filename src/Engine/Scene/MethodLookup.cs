using System.Collections.Concurrent;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>
/// Finds methods by name, private ones too, and remembers them. Templates, tweens and delayed calls use it.
/// </summary>
public static class MethodLookup
{
    private const BindingFlags Any =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type Type, string Name), CallableMethod[]> Known = new();

    /// <summary>The method that fits a call with this argument; a method without parameters ignores it.</summary>
    public static CallableMethod? Find(Type type, string name, object? argument)
    {
        var targets = Known.GetOrAdd((type, name), static key => Search(key.Type, key.Name));
        CallableMethod? fallback = null;
        foreach (var target in targets)
        {
            if (target.Fits(argument))
                return target;
            // The first is that of the derived type: components have methods such as Remove, which the engine has, too.
            if (target.Parameter is null)
                fallback ??= target;
        }

        return fallback;
    }

    /// <summary>Whether the type has such a method, whatever its argument.</summary>
    public static bool Exists(Type type, string name) =>
        Known.GetOrAdd((type, name), static key => Search(key.Type, key.Name)).Length > 0;

    private static CallableMethod[] Search(Type type, string name)
    {
        List<CallableMethod> found = [];
        for (var current = type; current is not null && current != typeof(object); current = current.BaseType)
            foreach (var method in current.GetMethods(Any))
                if (method.Name == name && !method.IsGenericMethod && CanTakeOneArgument(method))
                    found.Add(new CallableMethod(method));
        return [.. found];
    }

    /// <summary>Whether it can be called with one argument or none.</summary>
    private static bool CanTakeOneArgument(MethodInfo method) =>
        method.GetParameters().Skip(1).All(parameter => parameter.IsOptional);
}
