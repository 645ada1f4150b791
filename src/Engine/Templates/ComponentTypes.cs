using System.Reflection;

namespace Pelloria.Engine;

/// <summary>Component types by their names, as templates write them. May be used from any thread.</summary>
internal static class ComponentTypes
{
    private static readonly Dictionary<string, Type> Types = new(StringComparer.OrdinalIgnoreCase);
    private static readonly HashSet<Assembly> Registered = [];

    static ComponentTypes() => Register(typeof(Component).Assembly);

    /// <summary>
    /// A component takes the place of one with the same name that was registered before: so the game's go before those
    /// of the engine.
    /// </summary>
    internal static void Register(Assembly assembly)
    {
        lock (Types)
        {
            if (!Registered.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes())
                if (CanBeMade(type) && type.IsSubclassOf(typeof(Component)))
                    Types[type.Name] = type;
        }
    }

    private static bool CanBeMade(Type type) => type is { IsAbstract: false, ContainsGenericParameters: false };

    internal static Type? Find(string name)
    {
        lock (Types)
            return Types.GetValueOrDefault(name);
    }

    internal static Type[] All
    {
        get
        {
            lock (Types)
                return [.. Types.Values];
        }
    }
}
