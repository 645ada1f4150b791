using System.Diagnostics.CodeAnalysis;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The row that says how far a player has come, and how many coins they have. A player may have several for a while:
/// each device makes one before it knows the account. Then one of them goes on, and each other one ends and names it.
/// </summary>
internal static class AccountRow
{
    internal const string Table = "PL_UserProfile",
        SocialIndex = "FB_Id-index";

    internal const string IdColumn = CloudRow.IdColumn,
        LevelColumn = ProfileColumn.LastUnlockedLevel;

    /// <summary>Names the row that goes on for this one, which has ended and takes nothing more.</summary>
    internal const string SuccessorColumn = "GoesOnAs";

    internal static Row KeyOf(Row row) => new() { [IdColumn] = row.Text(IdColumn) };

    /// <summary>False also for a row that another feature has made, which says nothing of the player yet.</summary>
    internal static bool IsProfile([NotNullWhen(true)] Row? row) => row is not null && row.Number(LevelColumn) > 0;

    internal static bool HasEnded(Row row) => row.Text(SuccessorColumn).Length > 0;

    /// <summary>
    /// Chooses from rows that name each other as the one that goes on. By the order of their ids all devices choose the
    /// same.
    /// </summary>
    internal static Row ChooseFrom(IEnumerable<Row> circle) =>
        circle.MinBy(row => row.Text(IdColumn), StringComparer.Ordinal)!;

    /// <summary>
    /// The ids of those rows that have not ended in favour of another one in the list. A social account may have many
    /// that have ended: to look up each would take too long.
    /// </summary>
    internal static string[] NotEndedOf(IReadOnlyList<Row> rows)
    {
        var all = rows.Select(row => row.Text(IdColumn)).ToArray();
        var last = rows.Where(row => !all.Contains(row.Text(SuccessorColumn)))
            .Select(row => row.Text(IdColumn))
            .ToArray();
        // None is left if two rows name each other.
        return last.Length > 0 ? last : all;
    }
}
