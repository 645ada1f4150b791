using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ids of all rows in the cloud by which a player is known on this device. There may be several, as rows become
/// one. Whoever wants to know whether an account or a paid order is this player's compares it with all of them: any may
/// have been written down long ago.
/// </summary>
/// <param name="PlayerId">The player's id, and that of their row; empty before the cloud has given one.</param>
/// <param name="Joining">Rows that still wait to become one with theirs.</param>
/// <param name="Ended">Rows that have ended in favour of theirs, and from which this device has still to bring levels
/// and purchases along.</param>
/// <param name="Inherited">Rows that have ended, and from which all that has been brought.</param>
internal sealed record KnownRows(
    string PlayerId,
    IReadOnlyList<string> Joining,
    IReadOnlyList<string> Ended,
    IReadOnlyList<string> Inherited
)
{
    /// <summary>Settings keys of the three lists: ids with blanks between them. An empty list has no setting.</summary>
    private const string JoiningKey = "RowToJoin",
        EndedKey = "RowsToInherit",
        InheritedKey = "InheritedRows";

    /// <summary>Whoever plays here.</summary>
    internal static KnownRows Current => Read(UserProfile.PlayerId, key => Settings.GetText(key));

    /// <summary>Somebody who has left this device.</summary>
    /// <param name="left">Their settings.</param>
    internal static KnownRows Of(IReadOnlyDictionary<string, object> left)
    {
        return Read(Text(UserProfile.IdKey), Text);

        string Text(string key) => left.GetValueOrDefault(key) as string ?? "";
    }

    /// <param name="own">The player's id.</param>
    /// <param name="text">Gives a setting of theirs.</param>
    private static KnownRows Read(string own, Func<string, string> text)
    {
        // A row cannot be joined with itself: settings that ask for it would make the game synchronise for ever.
        string[] joining = [.. Split(text(JoiningKey)).Where(id => id != own)];
        return new KnownRows(own, joining, Ended: Split(text(EndedKey)), Inherited: Split(text(InheritedKey)));
    }

    private static string[] Split(string ids) => ids.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal IEnumerable<string> All => [PlayerId, .. Joining, .. Ended, .. Inherited];

    internal bool Has(string row) => row.Length > 0 && All.Contains(row);

    // ---- Changes for whoever plays here ----

    /// <summary>Another row turns out to be the player's. The next synchronisation makes it one with theirs.</summary>
    internal static void NoteJoining(string row) => KeepJoining([.. Current.Joining, row]);

    /// <summary>The row has become one with the player's, or there is none with this id.</summary>
    internal static void ForgetJoining(string row) => KeepJoining(Current.Joining.Where(id => id != row));

    /// <summary>Sets the whole list, also after the settings were lost, from what another file still knows.</summary>
    internal static void KeepJoining(IEnumerable<string> rows) =>
        Keep(JoiningKey, rows.Where(id => id != UserProfile.PlayerId));

    /// <summary>
    /// A row has ended in favour of the player's. What was reached there is still to be brought along.
    /// </summary>
    internal static void NoteEnded(string row) => Keep(EndedKey, [.. Current.Ended, row]);

    /// <summary>All levels and purchases of a row that has ended are here now.</summary>
    internal static void NoteInherited(string row)
    {
        var known = Current;
        Keep(EndedKey, known.Ended.Where(id => id != row));
        Keep(InheritedKey, [.. known.Inherited, row]);
    }

    private static void Keep(string key, IEnumerable<string> rows)
    {
        if (string.Join(' ', rows.Distinct()) is { Length: > 0 } ids)
            Settings.SetText(key, ids);
        else
            Settings.Delete(key);
    }
}
