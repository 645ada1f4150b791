using System.Globalization;
using System.Text;

namespace Pelloria.Game;

/// <summary>
/// Gives the values that have come from outside in this run by their names, also those without a field here. Callers
/// bring a default for all others.
/// </summary>
public sealed partial class RemoteConfig
{
    /// <summary>All values of the latest answer, by their names there. Empty until there is one.</summary>
    private IReadOnlyDictionary<string, string> fetched = new Dictionary<string, string>();

    /// <summary>The names that have come from outside.</summary>
    public IEnumerable<string> FetchedKeys => fetched.Keys;

    public string GetStringValue(string key, string otherwise) => fetched.GetValueOrDefault(key, otherwise);

    public bool GetBoolValue(string key, bool otherwise) =>
        bool.TryParse(fetched.GetValueOrDefault(key), out var value) ? value : otherwise;

    public long GetLongValue(string key, long otherwise) => fetched.GetValueOrDefault(key).ToLongOrDefault(otherwise);

    public double GetDoubleValue(string key, double otherwise) =>
        double.TryParse(fetched.GetValueOrDefault(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    public byte[]? GetByteArrayValue(string key) =>
        fetched.TryGetValue(key, out var value) ? Encoding.UTF8.GetBytes(value) : null;
}
