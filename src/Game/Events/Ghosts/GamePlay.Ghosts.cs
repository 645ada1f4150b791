namespace Pelloria.Game;

/// <summary>Ghosts that are caught on the board count in their tournament.</summary>
public partial class GamePlay
{
    public int SeasonTournamentCounter;

    public void ProcessSeasonTournamentCounter()
    {
        SeasonTournamentCounter++;
        CandyTournamentController.Instance.onLeagueScoreUpdateInGameplay(SeasonTournamentCounter);
    }
}
