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

    public string GetText(string name, string otherwise) => values.GetValueOrDefault(name, otherwise);

    public bool GetBool(string name, bool otherwise) =>
        bool.TryParse(values.GetValueOrDefault(name), out var value) ? value : otherwise;

    public long GetLong(string name, long otherwise) => values.GetValueOrDefault(name).ToLongOrDefault(otherwise);

    public double GetDouble(string name, double otherwise)
    {
        var text = values.GetValueOrDefault(name);
        return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;
    }

    public byte[]? GetBytes(string name) =>
        values.TryGetValue(name, out var value) ? Encoding.UTF8.GetBytes(value) : null;
}
