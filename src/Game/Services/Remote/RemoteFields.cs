using System.Globalization;
using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Writes tuned values into those fields of <see cref="RemoteConfig"/> that have their names.</summary>
internal static class RemoteFields
{
    /// <summary>What is no sensible value leaves its field as it is.</summary>
    /// <returns>The values that were used.</returns>
    internal static Dictionary<string, string> Set(RemoteConfig config, IReadOnlyDictionary<string, string> values)
    {
        Dictionary<string, string> used = [];
        foreach (var field in typeof(RemoteConfig).GetFields())
        {
            if (field.GetCustomAttribute<RemoteAttribute>() is not { } remote)
                continue;
            if (!values.TryGetValue(remote.Name, out var text))
                continue;
            var value = Read(text, field.FieldType);
            var isUnknownGift = remote.IsGift && !ReviewGift.CanBring(text);
            if (value is null || isUnknownGift)
            {
                Log.Warn($"remote.json: {remote.Name} cannot be \"{text}\"");
                continue;
            }

            field.SetValue(config, value);
            used[remote.Name] = text;
        }

        return used;
    }

    /// <returns>Null if the text is no value of this type. Tuned fields have no other types than these.</returns>
    private static object? Read(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return bool.TryParse(text, out var yes) ? yes : null;
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole : null;
        return null;
    }
}
