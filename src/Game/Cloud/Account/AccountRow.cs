using System.Diagnostics.CodeAnalysis;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Describes the rows that say how far a player has come, and how many coins they have. A player may have several for a
/// while, as each device makes one before it knows the account. When two of them are merged, one ends and names the
/// other, its heir.
/// </summary>
internal static class AccountRow
{
    internal const string Table = "PL_UserProfile",
        SocialIndex = "FB_Id-index";

    internal const string IdColumn = CloudRow.IdColumn,
        LevelColumn = ProfileColumn.LastUnlockedLevel;

    /// <summary>The id of the heir, if the row has ended; such a row takes nothing more. Empty in all others.</summary>
    internal const string HeirColumn = "GoesOnAs";

    internal static Row KeyOf(Row row) => new() { [IdColumn] = row.Text(IdColumn) };

    /// <summary>False also for a row that another feature has made, which says nothing of the player yet.</summary>
    internal static bool IsProfile([NotNullWhen(true)] Row? row) => row is not null && row.Number(LevelColumn) > 0;

    internal static bool HasEnded(Row row) => row.Text(HeirColumn).Length > 0;

    /// <summary>
    /// Chooses the present row where all have ended. Two devices may have merged the rows A and B at once: for one of
    /// them B is the heir of A, and for the other A that of B. By the order of the ids all devices choose the same.
    /// </summary>
    /// <param name="ended">Each row names the next one as its heir, and the last one a row before it. If that is not
    /// the first, the rows before it only lead to the circle.</param>
    internal static Row ChooseFromCircle(IReadOnlyList<Row> ended)
    {
        var heirOfLast = ended[^1].Text(HeirColumn);
        var circle = ended.SkipWhile(row => row.Text(IdColumn) != heirOfLast);
        return circle.MinBy(row => row.Text(IdColumn), StringComparer.Ordinal)!;
    }

    /// <summary>
    /// The ids of a social account's rows, without those whose heir is in the list, too. An account may have many such
    /// rows, and to look up each would take too long.
    /// </summary>
    internal static string[] ExcludeEnded(IReadOnlyList<Row> rows)
    {
        string[] allIds = [.. rows.Select(row => row.Text(IdColumn))];
        string[] presentIds = [.. rows.Where(row => !HasHeirHere(row)).Select(row => row.Text(IdColumn))];
        // None is left if all rows name each other.
        return presentIds.Length > 0 ? presentIds : allIds;

        bool HasHeirHere(Row row) => allIds.Contains(row.Text(HeirColumn));
    }
}
