using System.Globalization;
using System.Reflection;
using System.Text.Json;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fetches the makers' latest values, puts them in place of the built-in ones, and keeps them for the next start
/// without a network.
/// </summary>
public sealed partial class RemoteConfig
{
    public const string CacheName = "RemoteConfigData.json";

    /// <summary>
    /// All values that have ever come from outside, by their names there. The cache file holds the same.
    /// </summary>
    private Dictionary<string, string> kept = [];

    /// <summary>Values have come from outside in this run.</summary>
    public bool IsServiceReady { get; private set; }

    protected override void OnCreate()
    {
        ClipTurns.Restore();
        if (PlayerFiles.Current.Read(CacheName, ReadCache) is not { } cached)
            return;
        kept = cached;
        SetFields(cached);
        PassOnValues();
    }

    /// <summary>Reads the cache file. Numbers, and true or false, may stand in it with quotes or without.</summary>
    private static Dictionary<string, string> ReadCache(string text) =>
        (JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text) ?? [])
            .Where(entry => entry.Value.ValueKind != JsonValueKind.Null)
            .ToDictionary(entry => entry.Key, entry => entry.Value.ToString());

    public void Fetch() =>
        Online.Ask(
            "fetch tuned values",
            services => services.RemoteValues(),
            answer =>
            {
                if (this != null && answer.Value is { } values)
                    Take(values);
            }
        );

    /// <summary>Takes over values that have come from outside.</summary>
    public void Take(IReadOnlyDictionary<string, string> values)
    {
        IsServiceReady = true;
        fetched = values;
        var used = SetFields(values);
        PassOnValues();
        Keep(used);
        FirebaseController.Instance.TellConfigReady();
    }

    /// <summary>Adds values to those that are kept for the next start.</summary>
    private void Keep(List<(string Name, string Value)> values)
    {
        // A copy, for an earlier save may still be writing the old one on another thread.
        kept = new(kept);
        foreach (var (name, value) in values)
            kept[name] = value;
        PlayerFiles.Current.Save(CacheName, () =>
        {
            var taken = kept;
            return file => JsonSerializer.Serialize(file, taken);
        });
    }

    /// <summary>
    /// Writes values into the fields that have their names. What is no sensible value leaves its field as it is.
    /// </summary>
    /// <returns>The values that were used.</returns>
    private List<(string Name, string Value)> SetFields(IReadOnlyDictionary<string, string> values)
    {
        var used = new List<(string, string)>();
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

            field.SetValue(this, value);
            used.Add((remote.Name, text));
        }

        return used;
    }

    /// <summary>Null if the text is no value of this type.</summary>
    private static object? Read(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return bool.TryParse(text, out var yes) ? yes : null;
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole : null;
        return
            type == typeof(float)
            && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : null;
    }
}
