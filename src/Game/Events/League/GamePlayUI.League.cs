namespace Pelloria.Game;

/// <summary>The league beside a level.</summary>
public partial class GamePlayUI
{
    public void SetLeagueProgressContainerStatus(bool shouldEnable)
    {
        if (LeagueProgressContainer == null) return;
        var isShown = shouldEnable && !IsMapSpecial;
        LeagueProgressContainer.SetActive(isShown);
        if (!isShown) return;
        Show(LeagueProgressContainer.Find("img-bg/img-rank-bg"), LeagueManager._currentRunningTournament == LeaderBoardTournaments.Blast
            ? TournamentController.instance.isTournamentStarted
            : StarTournamentController.Instance.isTournamentStarted);
    }

    public void CheckForLeagueEventStart()
    {
        bool isOver;
        switch (LeagueManager._currentRunningTournament)
        {
            case LeaderBoardTournaments.Blast:
                isOver = TournamentController.instance.isTournamentCompleted;
                break;
            case LeaderBoardTournaments.Star:
                isOver = StarTournamentController.Instance.isTournamentCompleted;
                break;
            case LeaderBoardTournaments.None:
                isOver = true;
                break;
            default:
                return;
        }

        SetLeagueProgressContainerStatus(!isOver && (UserProfile.RunningEvent.Length > 0 || UserProfile.CurrentLevel == UserProfile.LastUnlokedLevel));
    }

    public void TournamentController_OnTournamentScreenStatus(int status) => CheckForLeagueEventStart();

    public void StarTournamentController_OnTournamentScreenStatus(StarTournamentController.TournamentScreen status) =>
        CheckForLeagueEventStart();
}
