namespace Pelloria.Game;

/// <summary>
/// The list of the tournament for stars, without the leagues that <see cref="StarTournamentScreen"/> shows beside it.
/// At present only the developer panel opens it.
/// </summary>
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

    private void OnRunningChanged(bool isRunning)
    {
        if (!isRunning)
            OnClose();
    }
}
