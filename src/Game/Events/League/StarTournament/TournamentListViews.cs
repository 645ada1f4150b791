using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how often players look at the lists of tournaments. At present only
/// <see cref="ShortStarRanking"/> is counted.
/// </summary>
internal static class TournamentListViews
{
    private const string BlastViewTable = "PL_Slot",
        StarViewTable = "PL_StarTournamentslot";

    private const string ViewsColumn = "ButtonClick";

    internal static void CountBlasts() => Count(BlastViewTable, BlastTournamentController.Instance.TournamentId);

    internal static void CountStars() => Count(StarViewTable, StarTournamentController.Instance.TournamentId);

    internal static void CountGhosts() =>
        Count(TournamentTables.GhostPlaces, GhostTournamentController.Instance.StoredId);

    /// <summary>Adds to the player's row for the tournament. If the table has none, this makes it.</summary>
    private static void Count(string table, int tournamentId)
    {
        if (!AnalyticsReport.IsAllowed || tournamentId == 0)
            return;
        var key = TournamentTables.PlaceKeyOf(tournamentId);
        Online.Send(
            $"count in {table}",
            services => services.Tables.Update(table, key, [Change.AddOrCreate(ViewsColumn)]),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure(table, answer.Outcome);
            }
        );
    }
}
