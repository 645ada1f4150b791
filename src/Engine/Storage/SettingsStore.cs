using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Pelloria.Engine;

/// <summary>The values behind <see cref="Settings"/>: one readable file in the data folder, or memory only without one.</summary>
public sealed class SettingsStore : StageService
{
    private const string FileName = "settings.json";

    // Several changes in a row become one write.
    private static readonly TimeSpan SaveDelay = TimeSpan.FromMilliseconds(100);

    private readonly Lock valuesLock = new();
    private readonly Lock fileLock = new();
    private SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    private string? path;
    private bool changed;

    protected internal override void OnAttach()
    {
        if (Stage.DataFolder is not { } folder) return;
        path = Path.Combine(folder, FileName);
        values = SafeFile.ReadText(path, Parse) ?? values;
    }

    protected internal override void OnEnd() => Save();

    public bool Has(string key)
    {
        lock (valuesLock) return values.ContainsKey(key);
    }

    public int GetInt(string key, int otherwise) => Get(key) switch
    {
        int whole => whole,
        float value => (int)value,
        _ => otherwise,
    };

    public float GetFloat(string key, float otherwise) => Get(key) switch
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
            Log.Error($"Setting \"{key}\" cannot be {number.ToString(CultureInfo.InvariantCulture)}; it keeps its value");
            return;
        }

        lock (valuesLock)
        {
            if (values.TryGetValue(key, out var old) && old.Equals(value)) return;
            values[key] = value;
            NoteChange();
        }
    }

    public void Delete(string key)
    {
        lock (valuesLock)
            if (values.Remove(key)) NoteChange();
    }

    public void DeleteAll()
    {
        lock (valuesLock)
        {
            values.Clear();
            NoteChange();
        }
    }

    public void Save()
    {
        if (path is null) return;
        lock (fileLock)
        {
            string text;
            lock (valuesLock)
            {
                if (!changed) return;
                changed = false;
                text = Format(values);
            }

            try
            {
                SafeFile.WriteText(path, text);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The next change, or the end of the program, tries again.
                lock (valuesLock) changed = true;
                Log.Error($"Settings could not be saved: {e.Message}");
            }
        }
    }

    private object? Get(string key)
    {
        lock (valuesLock) return values.GetValueOrDefault(key);
    }

    private void NoteChange()
    {
        if (path is null) return;
        changed = true;
        // On another thread: forcing data to disk would be seen as a stutter.
        _ = Task.Delay(SaveDelay).ContinueWith(_ => Save(), TaskScheduler.Default);
    }

    private static string Format(SortedDictionary<string, object> values)
    {
        using var buffer = new MemoryStream();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Indented = true }))
        {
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

        return Encoding.UTF8.GetString(buffer.ToArray());
    }

    private static SortedDictionary<string, object> Parse(string text)
    {
        using var document = JsonDocument.Parse(text);
        var read = new SortedDictionary<string, object>(StringComparer.Ordinal);
        foreach (var entry in document.RootElement.EnumerateObject())
            read[entry.Name] = entry.Value.ValueKind switch
            {
                JsonValueKind.Number when entry.Value.TryGetInt32(out var whole) && !entry.Value.GetRawText().Contains('.') => whole,
                JsonValueKind.Number when float.IsFinite(entry.Value.GetSingle()) => entry.Value.GetSingle(),
                JsonValueKind.String => entry.Value.GetString()!,
                _ => throw new FormatException($"\"{entry.Name}\" is neither a number nor a text"),
            };
        return read;
    }
}
