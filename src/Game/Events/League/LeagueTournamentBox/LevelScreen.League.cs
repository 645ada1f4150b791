using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the box above or beside the board that counts the player's points for the leagues' tournament.
/// </summary>
public partial class LevelScreen
{
    public SceneObject? LeagueProgressContainer;

    /// <summary>Levels of seasons have no such box, as they count for no league.</summary>
    public void ShowLeagueBox(bool isShown) => LeagueProgressContainer.SetShown(isShown && !IsSeasonLevel);

    /// <summary>Only new levels and those of events show the box, and only until the tournament is over.</summary>
    public void UpdateLeagueBox()
    {
        var isNewLevel =
            UserProfile.PlayedEventName.Length > 0 || UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;
        ShowLeagueBox(LeagueTournaments.Current is { IsOver: false } && isNewLevel);
    }

    /// <summary>The tournament has ended during the level.</summary>
    private void OnLeagueResultKnown(bool hasWon) => UpdateLeagueBox();
}
