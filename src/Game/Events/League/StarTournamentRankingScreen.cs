namespace Pelloria.Game;

/// <summary>
/// A plain list of the tournament for stars, with the players' ranks and points. <see cref="StarTournamentScreen"/>
/// also shows which of them rise and fall in the leagues. Opened from the developer panel.
/// </summary>
public sealed class StarTournamentRankingScreen : StandingsWindow
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_ranking";
}
