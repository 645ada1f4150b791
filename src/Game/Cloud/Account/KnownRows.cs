using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ids of all rows in the cloud by which a player is known on this device. There may be several, as rows of one
/// player are merged: one that has ended goes to <see cref="ToInherit"/>, and then to <see cref="Inherited"/>. To find
/// out whether an account or a paid order is this player's, compare it with all of them by <see cref="Has"/>: any of
/// the ids may have been written down long ago.
/// </summary>
/// <param name="PlayerId">The player's id, and that of their row; empty before the cloud has given one.</param>
/// <param name="ToMerge">Rows that are the player's, too, and still wait to be merged with theirs.</param>
/// <param name="ToInherit">
/// Rows that have been merged, but whose levels and purchases this device has still to bring along.
/// </param>
/// <param name="Inherited">Rows from which all has been brought along.</param>
internal sealed record KnownRows(
    string PlayerId,
    IReadOnlyList<string> ToMerge,
    IReadOnlyList<string> ToInherit,
    IReadOnlyList<string> Inherited
)
{
    /// <summary>
    /// Settings keys of the three lists: ids with blanks between them. An empty list has no setting.
    /// <see cref="KnownRowStore"/> writes them.
    /// </summary>
    internal const string ToMergeKey = "RowToJoin",
        ToInheritKey = "RowsToInherit",
        InheritedKey = "InheritedRows";

    /// <summary>Whoever plays here.</summary>
    internal static KnownRows Current => Read(UserProfile.PlayerId, key => Settings.GetText(key));

    /// <summary>Somebody who has left this device.</summary>
    /// <param name="settings">Their settings.</param>
    internal static KnownRows FromSettings(IReadOnlyDictionary<string, object> settings)
    {
        return Read(GetSetting(UserProfile.IdKey), GetSetting);

        string GetSetting(string key) => settings.GetValueOrDefault(key) as string ?? "";
    }

    /// <param name="getSetting">Gets a setting of the player by its key.</param>
    private static KnownRows Read(string playerId, Func<string, string> getSetting)
    {
        // A row cannot be merged with itself: settings that ask for it would make the game synchronise for ever.
        string[] toMerge = [.. Split(getSetting(ToMergeKey)).Where(id => id != playerId)];
        return new KnownRows(playerId, toMerge, Split(getSetting(ToInheritKey)), Split(getSetting(InheritedKey)));
    }

    private static string[] Split(string ids) => ids.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal IEnumerable<string> All => [PlayerId, .. ToMerge, .. ToInherit, .. Inherited];

    internal bool Has(string row) => row.Length > 0 && All.Contains(row);
}
