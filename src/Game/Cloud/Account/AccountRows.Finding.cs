using System.Diagnostics.CodeAnalysis;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out which row of the cloud goes on for a player, when an id that somebody wrote down may be that of a row that
/// has ended.
/// </summary>
internal sealed partial class AccountRows
{
    /// <summary>False also for a row that another feature has made, which says nothing of the player yet.</summary>
    internal static bool IsProfile([NotNullWhen(true)] Row? row) => row is not null && row.Number(LevelColumn) > 0;

    internal static bool HasEnded(Row row) => row.Text(SuccessorColumn).Length > 0;

    /// <summary>
    /// The id of the row that goes on for a player, whatever their id was when somebody wrote it down. None if they
    /// have never had a row.
    /// </summary>
    internal async Task<string?> Find(string id) => (await FindRow(id).ConfigureAwait(false))?.Text(IdColumn);

    /// <summary>The same, with all that stands in the row.</summary>
    internal async Task<Row?> FindRow(string id)
    {
        Dictionary<string, Row> passed = [];
        while (id.Length > 0 && !passed.ContainsKey(id))
        {
            var row = await Load(id).ConfigureAwait(false);
            if (!IsProfile(row))
                return null;
            if (!HasEnded(row))
                return row;
            passed[id] = row;
            id = row.Text(SuccessorColumn);
        }

        return passed.Count > 0 ? FirstById(passed.Values) : null;
    }

    /// <summary>
    /// Of rows that name each other as the one that goes on. By the order of their ids all devices choose the same.
    /// </summary>
    private static Row FirstById(IEnumerable<Row> circle) =>
        circle.MinBy(row => row.Text(IdColumn), StringComparer.Ordinal)!;

    /// <summary>
    /// The ids of those rows that no other one of them goes on for. A social account may have many that have ended:
    /// looking up each would take too long.
    /// </summary>
    internal static string[] LastOf(IReadOnlyList<Row> rows)
    {
        var ids = rows.Select(row => row.Text(IdColumn)).ToArray();
        var last = rows.Where(row => !ids.Contains(row.Text(SuccessorColumn)))
            .Select(row => row.Text(IdColumn))
            .ToArray();
        // None if two name each other.
        return last.Length > 0 ? last : ids;
    }

    /// <summary>Finds the player to whom an account's rows belong.</summary>
    /// <param name="players">Those who are known on this device, the last one first.</param>
    /// <param name="rows">Ids of the account's rows, the one that goes on first.</param>
    /// <returns>Their id on this device; none if it is somebody else.</returns>
    internal async Task<string?> FindAmong(IReadOnlyList<KnownRows> players, IReadOnlyCollection<string> rows)
    {
        // One player may have left two games here, and be known by other rows in each: the one of the row that goes on
        // counts.
        foreach (var row in rows)
            if (players.FirstOrDefault(player => player.Has(row)) is { } known)
                return known.PlayerId;
        // A player's row may have ended elsewhere, and this device not know yet which one goes on.
        foreach (var player in players)
        {
            foreach (var id in player.Joining.Prepend(player.PlayerId))
            {
                var goesOn = await Find(id).ConfigureAwait(false);
                if (goesOn is not null && rows.Contains(goesOn))
                    return player.PlayerId;
            }
        }

        return null;
    }
}
