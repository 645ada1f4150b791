using System.Collections.Immutable;
using System.Globalization;
using System.Text.Json;

namespace Pelloria.Engine;

/// <summary>The file with the player's settings: whole numbers, decimals and texts by their keys.</summary>
public static class SettingsFormat
{
    internal static ImmutableSortedDictionary<string, object> Empty { get; } =
        ImmutableSortedDictionary.Create<string, object>(StringComparer.Ordinal);

    /// <summary>
    /// No other kind of value may ever stand there: older versions of the game would take the player's file for damaged
    /// and set it aside.
    /// </summary>
    internal static void Write(ImmutableSortedDictionary<string, object> values, Stream file)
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

    /// <summary>What such a file holds. Throws if it is damaged.</summary>
    public static ImmutableSortedDictionary<string, object> Parse(string text)
    {
        using var document = JsonDocument.Parse(text);
        var read = Empty.ToBuilder();
        foreach (var entry in document.RootElement.EnumerateObject())
            read[entry.Name] = entry.Value.ValueKind switch
            {
                // False for "1.0" and "1E+10", which are decimals.
                JsonValueKind.Number when entry.Value.TryGetInt32(out var whole) => whole,
                JsonValueKind.Number when float.IsFinite(entry.Value.GetSingle()) => entry.Value.GetSingle(),
                JsonValueKind.String => entry.Value.GetString()!,
                _ => throw new FormatException($"\"{entry.Name}\" is neither a number nor a text"),
            };
        return read.ToImmutable();
    }
}
