/*
 * Shows the league box beside a level while a league tournament runs, and checks again when a
 * blast or star window is due.
 */
namespace Pelloria.Game;

/// <summary>The league beside a level.</summary>
public partial class LevelScreen
{
    public void ShowLeagueBox(bool shouldEnable) => Show(LeagueProgressContainer, shouldEnable && !IsThemeLevel);

    /// <summary>
    /// Outside events only the newest level counts: with 30 unlocked, level 30 shows the box and 12
    /// hides it.
    /// </summary>
    public void UpdateLeagueBox() => ShowLeagueBox(LeagueManager.Running is { IsOver: false }
        && (UserProfile.PlayedEventName.Length > 0 || UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel));

    public void OnBlastWindowDue(int status) => UpdateLeagueBox();

    public void OnStarWindowDue(StarTournamentController.WindowKind status) =>
        UpdateLeagueBox();
}
