using System.Globalization;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Fills a field from the values that the makers set when they build the game. The name is the one that the value has
/// there.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class BuildValueAttribute(string name) : Attribute
{
    private string Name => name;

    /// <summary>Makes an object whose fields have their build values. Fields without a value stay empty.</summary>
    internal static T Read<T>()
        where T : new()
    {
        var data = new T();
        foreach (var field in typeof(T).GetFields())
        {
            if (field.GetCustomAttribute<BuildValueAttribute>() is not { } attribute)
                continue;
            var text = CloudBuild.Value(attribute.Name);
            if (text.Length > 0 && Convert(text, field.FieldType) is { } value)
                field.SetValue(data, value);
        }

        return data;
    }

    /// <returns>Null if a number is wanted, and the text is none.</returns>
    private static object? Convert(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return text.Equals("true", StringComparison.OrdinalIgnoreCase);
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
