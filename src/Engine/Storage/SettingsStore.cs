using System.Collections.Immutable;
using System.Globalization;
using System.Text.Json;

namespace Pelloria.Engine;

/// <summary>
/// The values behind <see cref="Settings"/>: one readable file in the data folder, or memory only without one.
/// </summary>
public sealed class SettingsStore : StageService
{
    private const string FileName = "settings.json";

    private readonly Lock changes = new();

    /// <summary>Replaced with every change, so that whoever reads or saves it needs no lock.</summary>
    private volatile ImmutableSortedDictionary<string, object> values = Empty;

    private static ImmutableSortedDictionary<string, object> Empty =>
        ImmutableSortedDictionary.Create<string, object>(StringComparer.Ordinal);

    protected internal override void OnAttach()
    {
        if (Stage.DataFolder is not null)
            values = Stage.Service<PlayerFiles>().Read(FileName, Parse) ?? values;
    }

    protected internal override void OnEnd() => Save();

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise) =>
        Get(key) switch
        {
            int whole => whole,
            float value => (int)value,
            _ => otherwise,
        };

    public float GetFloat(string key, float otherwise) =>
        Get(key) switch
        {
            float value => value,
            int whole => whole,
            _ => otherwise,
        };

    public string GetText(string key, string otherwise) => Get(key) as string ?? otherwise;

    public void Set(string key, object value)
    {
        if (value is float number && !float.IsFinite(number))
        {
            Log.Error(
                $"Setting \"{key}\" cannot be {number.ToString(CultureInfo.InvariantCulture)}; it keeps its value"
            );
            return;
        }

        Change(old => old.TryGetValue(key, out var present) && present.Equals(value) ? old : old.SetItem(key, value));
    }

    public void Delete(string key) => Change(old => old.Remove(key));

    /// <summary>All values of some keys go, and others come in their place, in one change.</summary>
    public void Replace(Predicate<string> goes, IEnumerable<KeyValuePair<string, object>> by) =>
        Change(old => old.RemoveRange(old.Keys.Where(key => goes(key))).SetItems(by));

    /// <summary>Whatever else has changed goes with it.</summary>
    public void Save()
    {
        if (Stage.DataFolder is not null)
            Stage.Service<PlayerFiles>().Flush();
    }

    private object? Get(string key) => values.GetValueOrDefault(key);

    private void Change(
        Func<ImmutableSortedDictionary<string, object>, ImmutableSortedDictionary<string, object>> change
    )
    {
        lock (changes)
        {
            var changed = change(values);
            if (changed == values)
                return;
            values = changed;
        }

        if (Stage.DataFolder is not null)
            Stage.Service<PlayerFiles>().Save(FileName, Take);
    }

    private Action<Stream> Take()
    {
        var taken = values;
        return file => Write(taken, file);
    }

    /// <summary>
    /// No other kind of value may ever stand there: older versions of the game would take the player's file for damaged
    /// and set it aside.
    /// </summary>
    private static void Write(ImmutableSortedDictionary<string, object> values, Stream file)
    {
        using var writer = new Utf8JsonWriter(file, new JsonWriterOptions { Indented = true });
        writer.WriteStartObject();
        foreach (var (key, value) in values)
        {
            writer.WritePropertyName(key);
            switch (value)
            {
                case int whole:
                    writer.WriteNumberValue(whole);
                    break;
                case float number:
                    // "1.0", so that it is read back as a decimal.
                    var digits = number.ToString("R", CultureInfo.InvariantCulture);
                    writer.WriteRawValue(digits.AsSpan().ContainsAny(".E") ? digits : digits + ".0");
                    break;
                default:
                    writer.WriteStringValue((string)value);
                    break;
            }
        }

        writer.WriteEndObject();
    }

    /// <summary>What such a file holds.</summary>
    public static ImmutableSortedDictionary<string, object> Parse(string text)
    {
        using var document = JsonDocument.Parse(text);
        var read = Empty.ToBuilder();
        foreach (var entry in document.RootElement.EnumerateObject())
            read[entry.Name] = entry.Value.ValueKind switch
            {
                JsonValueKind.Number
                    when entry.Value.TryGetInt32(out var whole) && !entry.Value.GetRawText().Contains('.') => whole,
                JsonValueKind.Number when float.IsFinite(entry.Value.GetSingle()) => entry.Value.GetSingle(),
                JsonValueKind.String => entry.Value.GetString()!,
                _ => throw new FormatException($"\"{entry.Name}\" is neither a number nor a text"),
            };
        return read.ToImmutable();
    }
}
