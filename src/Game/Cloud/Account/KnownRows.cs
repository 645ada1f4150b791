using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// All by which a player is known on a device. Every account and every order is compared with the whole of it: rows become one, and
/// whoever wrote an id down long ago may have written any of these.
/// </summary>
/// <param name="Own">Their id there; empty before the cloud has given one.</param>
/// <param name="Joining">Rows that still wait to become one with theirs.</param>
/// <param name="Ended">Rows that theirs goes on for, from which levels and purchases are still to be brought along.</param>
/// <param name="Inherited">The same, once that is done.</param>
internal sealed record KnownRows(string Own, IReadOnlyList<string> Joining, IReadOnlyList<string> Ended, IReadOnlyList<string> Inherited)
{
    /// <summary>Settings keys. The first one is gone as soon as the cloud has seen to it.</summary>
    private const string JoiningKey = "RowToJoin", EndedKey = "RowsToInherit", InheritedKey = "InheritedRows";

    /// <summary>Whoever plays here.</summary>
    internal static KnownRows Current => Read(UserProfile.PlayerId, key => Settings.GetText(key));

    /// <summary>Somebody who has left this device.</summary>
    internal static KnownRows Of(IReadOnlyDictionary<string, object> left)
    {
        return Read(Text(UserProfile.IdKey), Text);

        string Text(string key) => left.GetValueOrDefault(key) as string ?? "";
    }

    /// <summary>A row cannot be joined with itself: settings that ask for it would make the game synchronise for ever.</summary>
    private static KnownRows Read(string own, Func<string, string> text) => new(own, [.. Split(text(JoiningKey)).Where(id => id != own)], Split(text(EndedKey)), Split(text(InheritedKey)));

    private static string[] Split(string ids) => ids.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal IEnumerable<string> All => [Own, .. Joining, .. Ended, .. Inherited];

    internal bool Has(string row) => row.Length > 0 && All.Contains(row);

    // ---- Changes for whoever plays here ----

    internal static void Join(string row) => KeepJoining([.. Current.Joining, row]);

    internal static void ForgetJoining(string row) => KeepJoining(Current.Joining.Where(id => id != row));

    /// <summary>The settings are lost, and another file still knows.</summary>
    internal static void KeepJoining(IEnumerable<string> rows) => Keep(JoiningKey, rows.Where(id => id != UserProfile.PlayerId));

    internal static void NoteEnded(string row) => Keep(EndedKey, [.. Current.Ended, row]);

    internal static void NoteInherited(string row)
    {
        var known = Current;
        Keep(EndedKey, known.Ended.Where(id => id != row));
        Keep(InheritedKey, [.. known.Inherited, row]);
    }

    private static void Keep(string key, IEnumerable<string> rows)
    {
        if (string.Join(' ', rows.Distinct()) is { Length: > 0 } ids) Settings.SetText(key, ids);
        else Settings.Delete(key);
    }
}
