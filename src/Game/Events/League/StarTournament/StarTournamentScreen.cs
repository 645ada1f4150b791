namespace Pelloria.Game;

/// <summary>The list of the tournament for stars.</summary>
public sealed class StarTournamentScreen : LeagueStandings
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ReportedName => "star_tournament_leaderboard";
}
