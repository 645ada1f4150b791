namespace Pelloria.Game;

/// <summary>The list of the tournament for blasts.</summary>
public sealed class BlastTournamentScreen : LeagueStandings
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string ReportedName => "blast_tournament_leaderboard";
}
