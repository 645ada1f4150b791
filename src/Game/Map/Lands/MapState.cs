namespace Pelloria.Game;

/// <summary>
/// Remembers which levels the map shows, and what it still has to do for the level that was left last.
/// </summary>
public sealed class MapState
{
    // ---- Which levels ----

    /// <summary>
    /// The episode that is shown, from 1. 0 makes the next return to the map show that of the player's newest level.
    /// </summary>
    public int EpisodeNumber { get; private set; }

    public void ShowEpisode(int number) => EpisodeNumber = number;

    /// <summary>The next return to the map finds out which one that is.</summary>
    public void ShowNewestEpisode() => EpisodeNumber = 0;

    /// <summary>The levels of a season are shown in place of the road.</summary>
    public bool IsSeason { get; private set; }

    /// <summary>Seasons have one land only.</summary>
    public void ShowSeason() => (IsSeason, EpisodeNumber) = (true, 1);

    public void LeaveSeason() => IsSeason = false;

    // ---- The end of a level ----

    /// <summary>A level is over: adds what it asks for to what the map still has to do.</summary>
    public void Apply(FinishedLevel finished)
    {
        // What an earlier level has asked for, and was never done, still holds.
        UnlocksLevel |= finished.UnlocksLevel;
        OpensLevelWindow |= finished.OpensLevelWindow;
        // The win has asked the cloud for new levels. If they have come by now, the game is not won.
        IsGameWon |= finished.IsGameWon && UserProfile.HasWonAll;

        // These only tell of the last level.
        IsAfterWonLevel = finished is { Win: not null, OpensLevelWindow: false };
        if (finished.Episode > 0)
            EpisodeNumber = finished.Episode;
    }

    // ---- What the return to the map does for it ----

    /// <summary>A level can be played that was closed before: the pin walks to it.</summary>
    public bool UnlocksLevel { get; private set; }

    public void UnlockLevel() => UnlocksLevel = true;

    /// <summary>The window of the current level opens by itself.</summary>
    public bool OpensLevelWindow { get; private set; }

    public void OpenLevelWindowLater() => OpensLevelWindow = true;

    /// <summary>The level's window has opened, or the player goes elsewhere.</summary>
    public void CancelLevelWindow() => OpensLevelWindow = false;

    /// <summary>The return to the map is over, and has done both.</summary>
    public void ClearLastLevel() => UnlocksLevel = OpensLevelWindow = false;

    // ---- What may last longer than that ----

    /// <summary>
    /// The player has come from the window of a won level, and does not go on to the next one. Cleared when the map is
    /// left, at the latest.
    /// </summary>
    public bool IsAfterWonLevel { get; private set; }

    public void ClearWonLevel() => IsAfterWonLevel = false;

    /// <summary>
    /// The last level of the game has been won, and the player has not been told that more will come.
    /// </summary>
    public bool IsGameWon { get; private set; }

    public void ClearGameWon() => IsGameWon = false;
}
