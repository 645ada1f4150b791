using System.Globalization;
using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Values from outside go over the built-in ones, by their names.</summary>
public sealed partial class RemoteConfig
{
    public void FetchDataAsync() => Online.Ask("fetch tuned values", services => services.RemoteValues(), answer =>
    {
        if (this != null && answer.Value is { } values) Take(values);
    });

    public void Take(IReadOnlyDictionary<string, string> values)
    {
        foreach (var field in GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
        {
            if (!values.TryGetValue(field.Name, out var text)) continue;
            if (Read(text, field.FieldType) is { } value) field.SetValue(this, value);
            else Log.Warn($"remote.json: {field.Name} cannot be \"{text}\"");
        }

        if (EpisodeScreen.IsLoaded) EpisodeScreen.instance!.CheckingForCommonSale();
    }

    private static object? Read(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return bool.TryParse(text, out var yes) ? yes : null;
        if (type == typeof(int)) return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole : null;
        return type == typeof(float) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
