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
    private static readonly HashSet<Assembly> Known = [];

    static ComponentTypes() => Register(typeof(Component).Assembly);

    internal static void Register(Assembly assembly)
    {
        lock (Types)
        {
            if (!Known.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes())
                if (
                    type is { IsAbstract: false, ContainsGenericParameters: false }
                    && type.IsSubclassOf(typeof(Component))
                )
                    Types[type.Name] = type;
        }
    }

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

    internal static Dictionary<string, Setting> SettingsOf(Type type) => Settings.GetOrAdd(type, static owner =>
    {
        var found = new Dictionary<string, Setting>(StringComparer.OrdinalIgnoreCase);
        // From the derived type up: what hides a setting of a base type wins.
        for (var current = owner; current is not null && current != typeof(EngineObject); current = current.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
            foreach (var property in current.GetProperties(own))
                if (property.SetMethod is { IsPublic: true } && property.GetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0)
                    found.TryAdd(property.Name, new Setting(property));
            foreach (var field in current.GetFields(own))
                if (!field.IsInitOnly) found.TryAdd(field.Name, new Setting(field));
        }

        return found;
    });
}

/// <summary>One public property or field of a component.</summary>
internal sealed class Setting(MemberInfo member, Type type)
{
    private MethodInvoker? getter;
    private MethodInvoker? setter;

    internal Setting(PropertyInfo property)
        : this(property, property.PropertyType) { }

    internal Setting(FieldInfo field)
        : this(field, field.FieldType) { }

    internal MemberInfo Member => member;

    internal Type Type => type;

    internal string Name => member.Name;

    internal void Set(object target, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(target, value);
        else
            (setter ??= MethodInvoker.Create(((PropertyInfo)member).SetMethod!)).Invoke(target, value);
    }

    internal object? Get(object target) =>
        member is FieldInfo field
            ? field.GetValue(target)
            : (getter ??= MethodInvoker.Create(((PropertyInfo)member).GetMethod!)).Invoke(target);
}
