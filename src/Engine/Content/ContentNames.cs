using System.Collections.Concurrent;

namespace Pelloria.Engine;

/// <summary>
/// Remembers lists of file names from the content folder, such as all pictures of one kind. They outlast the stage:
/// whoever plays thousands of levels in a row would spend a sixth of the time on reading them again.
/// </summary>
public static class ContentNames
{
    private static readonly ConcurrentDictionary<string, string[]> Lists = [];

    static ContentNames() => ContentFolder.Changed += Lists.Clear;

    /// <param name="list">A name that no other list has.</param>
    /// <param name="read">Reads the list when it is asked for first.</param>
    public static string[] Of(string list, Func<string[]> read) => Lists.GetOrAdd(list, _ => read());
}
