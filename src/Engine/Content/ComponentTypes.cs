using System.Collections.Concurrent;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>
/// Component types by their names, and their settings: public properties and fields that can be written.
/// </summary>
internal static class ComponentTypes
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, Setting>> Settings = new();
    private static readonly Dictionary<string, Type> Types = new(StringComparer.OrdinalIgnoreCase);
    private static readonly HashSet<Assembly> Registered = [];

    static ComponentTypes() => Register(typeof(Component).Assembly);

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

    /// <summary>The settings of a type, also of a plain class, by their names without regard to case.</summary>
    internal static Dictionary<string, Setting> SettingsOf(Type type) => Settings.GetOrAdd(type, FindSettings);

    private static Dictionary<string, Setting> FindSettings(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        var found = new Dictionary<string, Setting>(StringComparer.OrdinalIgnoreCase);
        // From the derived type up: what hides a setting of a base type wins.
        for (var current = type; current is not null && current != typeof(EngineObject); current = current.BaseType)
        {
            foreach (var property in current.GetProperties(own).Where(IsSetting))
                found.TryAdd(property.Name, new Setting(property));
            foreach (var field in current.GetFields(own).Where(field => !field.IsInitOnly))
                found.TryAdd(field.Name, new Setting(field));
        }

        return found;
    }

    private static bool IsSetting(PropertyInfo property) =>
        property.GetMethod is { IsPublic: true }
        && property.SetMethod is { IsPublic: true }
        && property.GetIndexParameters().Length == 0;
}
