using System.Text.Json;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps a file with all tuned values that have ever been used, for starts without a network. They stand there by the
/// names under which they came.
/// </summary>
internal sealed class RemoteCache
{
    internal const string FileName = "RemoteConfigData.json";

    private Dictionary<string, string> values = [];

    /// <summary>Null if there is no file, or a damaged one.</summary>
    internal IReadOnlyDictionary<string, string>? Load()
    {
        if (PlayerFiles.Current.Read(FileName, Read) is not { } stored)
            return null;
        values = stored;
        return stored;
    }

    /// <summary>Numbers, and true or false, may stand in the file with quotes or without.</summary>
    private static Dictionary<string, string> Read(string text) =>
        (JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text) ?? [])
            .Where(entry => entry.Value.ValueKind != JsonValueKind.Null)
            .ToDictionary(entry => entry.Key, entry => entry.Value.ToString());

    internal void Add(IReadOnlyDictionary<string, string> used)
    {
        // A copy, for an earlier save may still be writing the old one on another thread.
        values = new(values);
        foreach (var (name, value) in used)
            values[name] = value;
        PlayerFiles.Current.Save(FileName, TakeSnapshot);
    }

    /// <returns>Writes the present values, on another thread.</returns>
    private Action<Stream> TakeSnapshot()
    {
        var taken = values;
        return file => JsonSerializer.Serialize(file, taken);
    }
}
