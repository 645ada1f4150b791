using System.Globalization;
using System.Text;

namespace Pelloria.Game;

/// <summary>
/// Gives the values that have come from outside in this run by their names, also those without a field here. Callers
/// bring a default for all others.
/// </summary>
public sealed partial class RemoteConfig
{
    /// <summary>The latest answer.</summary>
    private IReadOnlyDictionary<string, string> active = new Dictionary<string, string>();

    /// <summary>The names that have come from outside.</summary>
    public IEnumerable<string> FetchedKeys => active.Keys;

    public string GetStringValue(string key, string otherwise) => active.GetValueOrDefault(key, otherwise);

    public bool GetBoolValue(string key, bool otherwise) =>
        bool.TryParse(active.GetValueOrDefault(key), out var value) ? value : otherwise;

    public long GetLongValue(string key, long otherwise) => active.GetValueOrDefault(key).ToLongOrDefault(otherwise);

    public double GetDoubleValue(string key, double otherwise) =>
        double.TryParse(active.GetValueOrDefault(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    public byte[]? GetByteArrayValue(string key) =>
        active.TryGetValue(key, out var value) ? Encoding.UTF8.GetBytes(value) : null;
}
