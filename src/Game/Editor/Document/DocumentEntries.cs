namespace Pelloria.Game;

/// <summary>Checks single entries of the lists in a level's document, for the editor.</summary>
internal static class DocumentEntries
{
    /// <summary>The entry at an index. If there are fewer, the level can't be read.</summary>
    /// <param name="name">The element with the list, which the designer is told.</param>
    internal static string Require(string name, List<string> entries, int i) =>
        i < entries.Count ? entries[i] : throw new LevelException(name, "has too few entries");

    /// <summary>Refuses an id for which the editor has no setting.</summary>
    /// <param name="settingCount">How many settings there are. Their ids are from 0 on.</param>
    internal static void RequireKnownId(string name, int id, int settingCount)
    {
        if (id < 0 || id >= settingCount)
            throw new LevelException(name, $"{id} is unknown");
    }

    /// <summary>
    /// Refuses a level with more of a thing than the editor has room for: the next save would lose the rest.
    /// </summary>
    internal static void RequireRoom(string name, int count, int room)
    {
        if (count > room)
            throw new LevelException(name, $"has {count} entries, and the editor can only keep {room}");
    }

    /// <summary>Documents write "True" and "true".</summary>
    internal static bool IsTrue(string entry) => entry.Trim().Equals("True", StringComparison.OrdinalIgnoreCase);
}
