using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Notes in the settings which rows of the cloud belong to whoever plays here. <see cref="KnownRows.Current"/> reads
/// that, and says what the three lists are for.
/// </summary>
internal static class KnownRowStore
{
    /// <summary>
    /// Another row turns out to be the player's. Each synchronisation merges one such row with theirs.
    /// </summary>
    internal static void AddRowToMerge(string row) => SetRowsToMerge([.. KnownRows.Current.ToMerge, row]);

    /// <summary>The row has been merged with the player's, or there is none with this id.</summary>
    internal static void RemoveRowToMerge(string row) =>
        SetRowsToMerge(KnownRows.Current.ToMerge.Where(id => id != row));

    private static void SetRowsToMerge(IEnumerable<string> rows) =>
        Store(KnownRows.ToMergeKey, rows.Where(id => id != UserProfile.PlayerId));

    /// <summary>The settings were lost. Sets all three lists from what another file still knows.</summary>
    internal static void Restore(string[] toMerge, string[] toInherit, string[] inherited)
    {
        SetRowsToMerge(toMerge);
        Store(KnownRows.ToInheritKey, toInherit);
        Store(KnownRows.InheritedKey, inherited);
    }

    /// <summary>
    /// A row has ended, and the player's is its heir. What was reached there is still to be brought along.
    /// </summary>
    internal static void AddRowToInherit(string row) =>
        Store(KnownRows.ToInheritKey, [.. KnownRows.Current.ToInherit, row]);

    /// <summary>All levels and purchases of a row that has ended are here now.</summary>
    internal static void MarkInherited(string row)
    {
        var known = KnownRows.Current;
        Store(KnownRows.ToInheritKey, known.ToInherit.Where(id => id != row));
        Store(KnownRows.InheritedKey, [.. known.Inherited, row]);
    }

    private static void Store(string key, IEnumerable<string> rows)
    {
        if (string.Join(' ', rows.Distinct()) is { Length: > 0 } ids)
            Settings.SetText(key, ids);
        else
            Settings.Delete(key);
    }
}
