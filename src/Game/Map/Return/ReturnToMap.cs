using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens each time the map is shown, most often after a level: <see cref="Run"/> has the steps. The player sees
/// the last map at once, then what the level has won, then the pin on its way to the next level. Windows with news come
/// last, for they would hide all that.
/// </summary>
public sealed class ReturnToMap : Component
{
    /// <summary>Seconds for which the map of a tournament stands still before its pin moves.</summary>
    private const float TournamentPause = 0.5f;

    /// <summary>Seconds from the start or end of a return until what is less urgent shows.</summary>
    private const float LevelNumberDelay = 1,
        NextGiftDelay = 1,
        AdDelay = 2;

    /// <summary>Seconds in which taps are not heard at the end of a return.</summary>
    private const float InputPause = 0.5f;

    private static MapController Map => MapController.Instance!;

    /// <summary>
    /// Nothing opens by itself now: true from the moment in which the map can be seen until <see cref="End"/>.
    /// </summary>
    public bool IsRunning { get; private set; }

    protected override void OnDisable() => CancelCalls(nameof(ShowAdsAfterFewSeconds));

    /// <summary>Begins a return. One that is still on its way ends, for this one has all of it to do again.</summary>
    internal void Restart()
    {
        Stop();
        StartRoutine(nameof(Run));
    }

    internal void Stop() => StopRoutine(nameof(Run));

    /// <summary>
    /// Called by <see cref="Restart"/> only: two returns at a time would get into each other's way.
    /// </summary>
    public IEnumerator<Wait> Run()
    {
        // In this order: the first step decides whether the road or a tournament is shown, the pin needs its ground,
        // and a tournament may only be settled once its events have resumed.
        IEnumerator<Wait>[] steps =
        [
            ShowMapAtOnce(),
            ShowWinnings(),
            BringGround(),
            Map.PinGuide.Lead(),
            WaitForEvents(),
            SettleTournament(),
        ];
        // Not routines of their own: Restart has to end the step that is under way together with this one.
        foreach (var step in steps)
            while (step.MoveNext())
                yield return step.Current;
        Finish();
    }

    /// <summary>Shows all that needs no time, so that the player sees a whole map from the first picture.</summary>
    private IEnumerator<Wait> ShowMapAtOnce()
    {
        while (!MapScreen.IsLoaded || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        Map.SideButtons.CallLater(nameof(MapSideButtons.ShowLevelNumber), LevelNumberDelay);
        Map.FollowPlayer();
        Map.GroundLoader.ShowLast();
        if (Map.ShowsRoad)
            Map.PinGuide.PlaceInNewBlock();
        Map.SideButtons.ShowRunningEvents();
        MapScreen.Instance!.PlayButton.ShowCrown(TrophyTournamentManager.Instance.ShownWins);
        if (Map.ShowsTournament)
            Map.NextGift.Hide();
        // From now on events open no window when they begin or end: MapNews tells all, in its order.
        IsRunning = true;
    }

    /// <summary>
    /// Lets what the last level has won fly to the buttons of its events. Players who go straight on to the next level
    /// don't wait for it.
    /// </summary>
    private IEnumerator<Wait> ShowWinnings()
    {
        var flights = StartRoutine(FlyWinnings());
        if (!Map.State.OpensLevelWindow)
            yield return flights;
        Map.SideButtons.ShowForThisMap();
    }

    private IEnumerator<Wait> FlyWinnings()
    {
        yield return StartRoutine(Object.Require<LeagueFlights>().FlyAll());
        // On the way back from a tournament the play button with its crown is still hidden, and what is hidden runs no
        // routine: the map does.
        var crown = MapScreen.Instance!.PlayButton.FlyingCrown;
        if (crown != null && StreakOnMap.HasCrown(TrophyTournamentManager.Instance.GetWins()))
            yield return StartRoutine(crown.ChangeCrown());
    }

    /// <summary>The ground of an event takes the place of the road's, or the other way round.</summary>
    private IEnumerator<Wait> BringGround()
    {
        // Players who try a level again wait for nothing.
        var triesAgain = Map.State.OpensLevelWindow && !Map.TournamentWalk.IsDue;
        if (Map.ShowsTournament && !triesAgain)
            yield return Wait.Seconds(TournamentPause);
        yield return StartRoutine(EnsureEpisode());
        if (!Map.ShowsTournament)
            Object.Require<SeasonOnMap>().DressMap(Map.State.IsSeason);
        yield return StartRoutine(Map.GroundLoader.SwitchGround());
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
    private static IEnumerator<Wait> WaitForEvents()
    {
        while (!UserProfile.Instance.HaveEventsResumed || ServiceWindow.Newest is ClipScreen)
            yield return Wait.Frame;
    }

    /// <summary>
    /// Leads on from the map of a tournament that is won or over, or back to its first level if the player has to start
    /// over.
    /// </summary>
    private IEnumerator<Wait> SettleTournament()
    {
        if (Map.ShowsTournament)
            yield return StartRoutine(Object.Require<RoundsReturn>().Settle());
    }

    private void Finish()
    {
        if (!AdRemoval.IsOwned && !Map.ShowsTournament)
            Object.ShowPart("SafeArea/btn-removeAds", true);
        Map.RoundsButton.Refresh();
        if (Object.Get<FriendsOnMap>() is { } friends)
            friends.ShowFriends();
        // A game that is left open over night hears of the new day here.
        if (!Map.ShowsTournament)
            DailyCard.Instance.AnnounceIfDue();
        End();
        Map.NextGift.CallLater(nameof(NextGiftSign.Refresh), NextGiftDelay);
        if (!Map.ShowsTournament)
            CallLater(nameof(ShowAdsAfterFewSeconds), AdDelay);
    }

    /// <summary>Other editions show ads here; in this one it does nothing.</summary>
    public void ShowAdsAfterFewSeconds() { }

    // ---- Its end ----

    /// <summary>From now on windows may open by themselves.</summary>
    internal void AllowWindows() => IsRunning = false;

    /// <summary>Puts all news that are due into the map's queue, and opens the first window of it.</summary>
    public void End()
    {
        // The queue shows the first entry that is added to it at once. If something has waited during the return,
        // nobody does that.
        var hasWaited = MapQueue.Entries.Count > 0;
        AllowWindows();
        MapNews.TellDue(Map.ShowsRoad);
        Map.State.ForgetLastLevel();
        InputController.Instance.DisableInputFor(InputPause);
        if (hasWaited && MapController.IsMapOnTop)
            Map.QueueRunner.ShowFirst();
    }
}
