using System.Collections.Concurrent;

namespace Pelloria.Engine;

/// <summary>
/// Lists of names in the content folder, read once for all stages: whoever plays thousands of levels in a row would
/// spend a sixth of the time on them.
/// </summary>
public static class ContentNames
{
    private static readonly ConcurrentDictionary<string, string[]> Lists = [];

    static ContentNames() => ContentFolder.Changed += Lists.Clear;

    public static string[] Of(string list, Func<string[]> read) => Lists.GetOrAdd(list, _ => read());
}
