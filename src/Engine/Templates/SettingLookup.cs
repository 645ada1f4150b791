using System.Collections.Concurrent;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>Finds what can be set on an object by name: public properties and fields that can be written.</summary>
internal static class SettingLookup
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, Setting>> Known = new();

    /// <summary>The settings of a type, also of a plain class, by their names without regard to case.</summary>
    internal static Dictionary<string, Setting> Of(Type type) => Known.GetOrAdd(type, Find);

    private static Dictionary<string, Setting> Find(Type type)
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
