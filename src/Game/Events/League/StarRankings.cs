namespace Pelloria.Game;

/// <summary>The places of the tournament for stars alone, without leagues. It closes when the tournament is forgotten.</summary>
public sealed class StarTournamentRankingScreen : StandingsWindow
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_ranking";

    protected override void OnEnable()
    {
        StarTournamentController.OnRunningChanged += OnRunningChanged;
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        StarTournamentController.OnRunningChanged -= OnRunningChanged;
        base.OnDisable();
    }

    private void OnRunningChanged(bool isThere)
    {
        if (!isThere) OnClose();
    }
}

/// <summary>The same in short. How often it is looked at is counted.</summary>
public sealed class ShortStarRanking : StandingsWindow
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_ranking_short";

    protected override void OnEnable()
    {
        base.OnEnable();
        CloudGateway.Instance.CountStarListView();
    }
}
