namespace Pelloria.Game;

/// <summary>Checks single entries of the lists in a level's document, for the editor.</summary>
internal static class DocumentEntries
{
    /// <param name="name">The element with the list, which is named if the entry is missing.</param>
    internal static string At(string name, List<string> entries, int i) =>
        i < entries.Count ? entries[i] : throw new LevelException(name, "has too few entries");

    /// <summary>Refuses an id for which the editor has no setting.</summary>
    /// <param name="count">How many settings there are.</param>
    internal static void CheckId(string name, int id, int count)
    {
        if (id < 0 || id >= count)
            throw new LevelException(name, $"{id} is unknown");
    }

    internal static bool Is(string word, string entry) => entry.Trim().Equals(word, StringComparison.OrdinalIgnoreCase);
}
