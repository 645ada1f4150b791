namespace Pelloria.Game;

/// <summary>
/// Lists the players of the tournament for stars without the leagues that their places lead to.
/// <see cref="StarTournamentScreen"/> is the list for players, which also shows who rises and falls in the leagues.
/// Shown by the developer panel.
/// </summary>
public sealed class StarTournamentRankingScreen : StandingsWindow
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ReportedName => "star_tournament_ranking";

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

    /// <summary>The tournament may end before its time, as when another player logs in.</summary>
    private void OnRunningChanged(bool isRunning)
    {
        if (!isRunning)
            OnClose();
    }
}
