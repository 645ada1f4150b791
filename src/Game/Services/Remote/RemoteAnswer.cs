using System.Globalization;
using System.Text;

namespace Pelloria.Game;

/// <summary>
/// All values that the makers have sent, by their names there: also those without a field in
/// <see cref="RemoteConfig"/>. Callers bring a default for what is missing.
/// </summary>
public sealed class RemoteAnswer(IReadOnlyDictionary<string, string> values)
{
    public IEnumerable<string> Names => values.Keys;

    public string GetText(string name, string defaultValue) => values.GetValueOrDefault(name, defaultValue);

    public bool GetBool(string name, bool defaultValue) =>
        bool.TryParse(values.GetValueOrDefault(name), out var value) ? value : defaultValue;

    public long GetLong(string name, long defaultValue) => values.GetValueOrDefault(name).ToLongOrDefault(defaultValue);

    public double GetDouble(string name, double defaultValue)
    {
        var text = values.GetValueOrDefault(name);
        return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : defaultValue;
    }

    public byte[]? GetBytes(string name) =>
        values.TryGetValue(name, out var value) ? Encoding.UTF8.GetBytes(value) : null;
}
