using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The steps of <see cref="ReturnToMap"/>: what the player sees between a level and the next one, until windows may
/// open again. Only that class calls them, and in its order.
/// </summary>
internal sealed class ReturnSteps(ReturnToMap owner)
{
    /// <summary>Seconds for which the map of a tournament stands still before its pin moves.</summary>
    private const float TournamentPause = 0.5f;

    private const float LevelNumberDelay = 1;

    private static MapController Map => MapController.Instance!;

    /// <summary>Shows all that needs no time, so that the player sees a whole map from the first picture.</summary>
    internal IEnumerator<Wait> ShowMapAtOnce()
    {
        while (!MapScreen.IsLoaded || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        Map.SideButtons.CallLater(nameof(MapSideButtons.ShowLevelNumber), LevelNumberDelay);
        Map.FindPlayer();
        Map.GroundLoader.ShowLast();
        if (Map.ShowsRoad)
            Map.PinGuide.PlaceInNewBlock();
        Map.SideButtons.ShowRunningEvents();
        MapScreen.Instance!.PlayButton.ShowCrown(TrophyTournamentManager.Instance.ShownWins);
        if (Map.ShowsTournament)
            Map.NextGift.Hide();
        owner.ForbidWindows();
    }

    /// <summary>
    /// Lets what the last level has won fly to the buttons of its events. Players who go straight on to the next level
    /// don't wait for it.
    /// </summary>
    internal IEnumerator<Wait> ShowWinnings()
    {
        var flights = owner.StartRoutine(FlyWinnings());
        if (!Map.State.OpensLevelWindow)
            yield return flights;
        Map.SideButtons.ShowForThisMap();
    }

    private IEnumerator<Wait> FlyWinnings()
    {
        yield return owner.StartRoutine(owner.Object.Require<LeagueFlights>().FlyAll());
        // On the way back from a tournament the play button with its crown is still hidden, and what is hidden runs no
        // routine: the map does.
        var crown = MapScreen.Instance!.PlayButton.FlyingCrown;
        if (crown != null && StreakOnMap.IsCrownOnPlayButton(TrophyTournamentManager.Instance.GetWins()))
            yield return owner.StartRoutine(crown.ChangeCrown());
    }

    /// <summary>The ground of an event takes the place of the road's, or the other way round.</summary>
    internal IEnumerator<Wait> BringGround()
    {
        // Players who try a level again wait for nothing.
        var triesAgain = Map.State.OpensLevelWindow && !Map.TournamentWalk.IsDue;
        if (Map.ShowsTournament && !triesAgain)
            yield return Wait.Seconds(TournamentPause);
        yield return owner.StartRoutine(EnsureEpisode());
        if (!Map.ShowsTournament)
            owner.Object.Require<SeasonOnMap>().DressMap(Map.State.IsSeason);
        yield return owner.StartRoutine(Map.GroundLoader.SwitchGround());
    }

    /// <summary>Makes sure that the levels have their records, and that the map knows which episode it shows.</summary>
    private IEnumerator<Wait> EnsureEpisode()
    {
        if (LevelRecords.Road.Count == 0)
        {
            LevelRecords.Load();
            yield return Wait.Frame;
            Map.ResetState();
        }

        if (Map.State.EpisodeNumber == 0)
            Map.State.ShowEpisode(Map.NewestEpisode);
        yield return Wait.Frame;
    }

    /// <summary>
    /// Only events that have resumed know what has ended while the game was closed. And no window may open below the
    /// clip between two levels.
    /// </summary>
    internal static IEnumerator<Wait> WaitForEvents()
    {
        while (!UserProfile.Instance.HaveEventsResumed || ServiceWindow.Newest is ClipScreen)
            yield return Wait.Frame;
    }

    /// <summary>
    /// Leads on from the map of a tournament that is won or over, or back to its first level if the player has to start
    /// over.
    /// </summary>
    internal IEnumerator<Wait> SettleTournament()
    {
        if (Map.ShowsTournament)
            yield return owner.StartRoutine(owner.Object.Require<RoundsReturn>().Settle());
    }
}
