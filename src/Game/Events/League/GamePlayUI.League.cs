/*
 * Shows the league's box beside a level only while a tournament runs uncompleted, and only in an
 * event or on the newest unlocked level: replaying level 12 with 40 unlocked hides it. Status
 * events just repeat that check, whatever their value.
 */
namespace Pelloria.Game;

/// <summary>The league beside a level.</summary>
public partial class GamePlayUI
{
    public void SetLeagueProgressContainerStatus(bool shouldEnable) => Show(LeagueProgressContainer, shouldEnable && !IsMapSpecial);

    public void CheckForLeagueEventStart() => SetLeagueProgressContainerStatus(LeagueManager.Running is { isTournamentCompleted: false }
        && (UserProfile.RunningEvent.Length > 0 || UserProfile.CurrentLevel == UserProfile.LastUnlokedLevel));

    public void TournamentController_OnTournamentScreenStatus(int status) => CheckForLeagueEventStart();

    public void StarTournamentController_OnTournamentScreenStatus(StarTournamentController.TournamentScreen status) =>
        CheckForLeagueEventStart();
}
