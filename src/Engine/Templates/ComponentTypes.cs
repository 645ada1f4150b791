using System.Reflection;

namespace Pelloria.Engine;

/// <summary>Component types by their names, as templates write them. May be used from any thread.</summary>
internal static class ComponentTypes
{
    private static readonly Dictionary<string, Type> Types = new(StringComparer.OrdinalIgnoreCase);
    private static readonly HashSet<Assembly> Registered = [];

    static ComponentTypes() => Register(typeof(Component).Assembly);

    internal static void Register(Assembly assembly)
    {
        lock (Types)
        {
            if (!Registered.Add(assembly))
                return;
            // The game is registered last: its own component takes the place of one of the engine with the same name.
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
