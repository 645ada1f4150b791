using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Lists the changes that the cloud has still to learn of, such as a purchase or a new name. They are kept in the
/// settings, as a request may fail, or the game end before the answer. <see cref="PendingUpload"/> sends them.
/// </summary>
internal static class PendingChanges
{
    /// <summary>Settings key: the changes, one a line.</summary>
    private const string Key = "StillToTell";

    /// <summary>Read from the settings each time.</summary>
    internal static PendingChange[] All =>
        [
            .. Settings
                .GetText(Key)
                .Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(PendingChange.Read)
                .OfType<PendingChange>(),
        ];

    private static void Save(PendingChange[] changes)
    {
        if (changes.Length > 0)
            Settings.SetText(Key, string.Join('\n', changes.AsEnumerable()));
        else
            Settings.Delete(Key);
    }

    /// <summary>
    /// Notes a change. To be called in the frame in which it happens, so that both are saved together. The next
    /// synchronisation uploads it, unless <see cref="PendingUpload.Send"/> does before.
    /// </summary>
    internal static PendingChange Add(string table, Row key, Row values)
    {
        var older = All;
        var number = older is [.., var last] ? last.Number + 1 : 1;
        var change = new PendingChange(number, table, RowJson.Write(key), RowJson.Write(values));
        // Older changes of the same columns must go: they might arrive after this one, and undo it.
        Save([.. WithoutColumns(older, table, key, values.Keys), change]);
        return change;
    }

    /// <summary>
    /// The changes without some columns of one row. A change that has no other column is left out.
    /// </summary>
    private static IEnumerable<PendingChange> WithoutColumns(
        PendingChange[] changes,
        string table,
        Row key,
        ICollection<string> columns
    ) => changes.Select(one => one.IsOf(table, key) ? one.Without(columns) : one).OfType<PendingChange>();

    /// <summary>Notes a change of the player's profile row.</summary>
    internal static PendingChange AddForPlayer(Row values) => Add(AccountRow.Table, PlayerRowKey, values);

    /// <summary>
    /// The key of the player's own row. The id in it is empty: they may get another one until the change is written,
    /// and <see cref="PendingChangeWriter"/> fills it in then.
    /// </summary>
    private static Row PlayerRowKey => new() { [CloudRow.IdColumn] = "" };

    /// <summary>Drops the name that a guest has chosen: the account that they have logged in to has one.</summary>
    internal static void RemoveGuestName() =>
        Save([.. WithoutColumns(All, AccountRow.Table, PlayerRowKey, [ProfileColumn.UserName])]);

    /// <summary>The cloud has a change, or no longer needs it.</summary>
    internal static void Remove(PendingChange change) => Save([.. All.Where(one => one != change)]);

    /// <summary>A copy of the player's row, as it will be when the cloud has heard of all changes.</summary>
    internal static Row ApplyTo(Row stored)
    {
        var row = new Row(stored);
        foreach (var change in All.Where(one => one.Table == AccountRow.Table))
        {
            foreach (var (name, value) in RowJson.Read(change.Values))
                row[name] = value;
        }

        return row;
    }
}
