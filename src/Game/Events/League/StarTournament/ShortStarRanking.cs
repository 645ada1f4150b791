namespace Pelloria.Game;

/// <summary>
/// A small window with the list of the tournament for stars. The cloud counts how often players look at it. At present
/// only the developer panel opens it.
/// </summary>
public sealed class ShortStarRanking : StandingsWindow
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ReportedName => "star_tournament_ranking_short";

    protected override void OnEnable()
    {
        base.OnEnable();
        TournamentListViews.CountStars();
    }
}
