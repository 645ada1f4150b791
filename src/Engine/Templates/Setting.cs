/*
 * Gives properties and fields one way to be read and written by reflection, choosing by the kind
 * of member at each call.
 */
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>One public property or field of a component, or of an object that a data file describes.</summary>
internal sealed class Setting(MemberInfo member, Type type)
{
    /// <summary>
    /// Made at the first read of a property and kept for later ones; stays null for a field.
    /// </summary>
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
        // A property must have a setter here: SettingLookup only takes those whose getter and
        // setter are both public.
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
