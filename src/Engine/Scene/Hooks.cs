/*
 * Finds by reflection which frame steps a component type overrides, and caches the answer per type
 * as flags.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>Which steps a component type really has, so that the others cost nothing.</summary>
internal static class Hooks
{
    [Flags]
    internal enum Steps
    {
        None = 0,
        Start = 1,
        Frame = 2,
    }

    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, Steps> Known = new();

    /// <summary>
    /// OnStart is protected, so nameof cannot reach it from here and its name must be kept in step
    /// by hand. A type overriding only OnFrame gives None | Frame = 2.
    /// </summary>
    internal static Steps Of(Type type) =>
        Known.GetOrAdd(type, static t =>
            (Has(t, "OnStart") ? Steps.Start : Steps.None)
            | (Has(t, nameof(Component.OnFrame)) ? Steps.Frame : Steps.None)
        );

    /// <summary>
    /// An override inherited from a class between the type and Component counts too; only
    /// Component's own empty method gives false.
    /// </summary>
    private static bool Has(Type type, string step) =>
        type.GetMethod(step, Any, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
