using System.Collections.Concurrent;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>
/// Reads values of types for which <see cref="TextValue"/> has no case of its own, such as colours: by the name of one
/// of the type's constants, such as "White", or else by its own TryParse or Parse.
/// </summary>
internal static class TypeParsers
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.IgnoreCase;

    private static readonly ConcurrentDictionary<Type, Func<string, object?>?> Known = new();

    /// <returns>None if the type has nothing of this. The parser itself gives none for a text that it does not
    /// understand.</returns>
    internal static Func<string, object?>? Find(Type type) => Known.GetOrAdd(type, static t => Make(t));

    private static Func<string, object?>? Make(Type type)
    {
        var tryParse = type.GetMethod("TryParse", Statics, [typeof(string), type.MakeByRefType()]);
        var parse = type.GetMethod("Parse", Statics, [typeof(string)]);
        var hasConstants = type.GetFields(Statics).Any(field => field.FieldType == type);
        if (tryParse is null && parse is null && !hasConstants)
            return null;
        return text => FindConstant(type, text) ?? (tryParse is null ? Parse(parse, text) : TryParse(tryParse, text));
    }

    private static object? FindConstant(Type type, string name)
    {
        // Numbers, and colours such as "#fff", are no names.
        if (name.Length == 0 || !char.IsLetter(name[0]))
            return null;
        if (type.GetField(name, Statics) is { } field && type.IsAssignableFrom(field.FieldType))
            return field.GetValue(null);
        if (type.GetProperty(name, Statics) is { } property && type.IsAssignableFrom(property.PropertyType))
            return property.GetValue(null);
        return null;
    }

    private static object? TryParse(MethodInfo tryParse, string text)
    {
        object?[] arguments = [text, null];
        var isRead = tryParse.Invoke(null, arguments) is true;
        return isRead ? arguments[1] : null;
    }

    private static object? Parse(MethodInfo? parse, string text)
    {
        try
        {
            return parse?.Invoke(null, [text]);
        }
        catch (TargetInvocationException)
        {
            return null;
        }
    }
}
