using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens each time the map is shown, most often after a level:
/// <list type="number">
/// <item>The player sees the last map at once.</item>
/// <item>What the level has won flies to the buttons of its events.</item>
/// <item>The ground of the next level comes, if that is another one.</item>
/// <item>The pin goes to the next level.</item>
/// <item>A tournament that is won, lost or over is settled.</item>
/// <item>Windows with news open: earlier, they would hide all that.</item>
/// </list>
/// </summary>
public sealed class ReturnToMap : Component
{
    /// <summary>Seconds for which the map of a tournament stands still before its pin moves.</summary>
    internal const float TournamentPause = 0.5f;

    /// <summary>Seconds from the end of a return until the sign for the next gift shows.</summary>
    private const float NextGiftDelay = 1;

    /// <summary>Seconds in which taps are not heard at the end of a return.</summary>
    private const float InputPause = 0.5f;

    private static MapController Map => MapController.Instance!;

    /// <summary>No window may open by itself now: it would hide what the player is to see.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Begins a return. One that is still on its way ends, for this one has all of it to do again.</summary>
    internal void Restart()
    {
        Stop();
        StartRoutine(nameof(Run));
    }

    /// <summary>
    /// Ends a return that is on its way. No window opens by itself until the next one is over.
    /// </summary>
    internal void Stop() => StopRoutine(nameof(Run));

    /// <summary>
    /// Called by <see cref="Restart"/> only: two returns at a time would get into each other's way.
    /// </summary>
    public IEnumerator<Wait> Run()
    {
        while (!MapScreen.IsLoaded || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        ShowMapAtOnce();
        IsRunning = true;

        // All steps run in this one routine, so that Restart ends whichever is on its way.
        var steps = ShowWinnings().Concat(ShowGround()).Concat(SendPin()).Concat(SettleEvents());
        foreach (var wait in steps)
            yield return wait;

        ShowRest();
        End();
    }

    // ---- 1. The last map ----

    /// <summary>The player sees a whole map from the first picture.</summary>
    private static void ShowMapAtOnce()
    {
        Map.GroundLoader.ShowLast();
        if (Map.ShowsRoad)
            Map.PinGuide.PlaceInNewBlock();
        Map.SideButtons.ShowRunningEvents();
        MapScreen.Instance!.PlayButton.ShowCrown(TrophyTournamentManager.Instance.Streak.ShownWins);
        if (Map.ShowsTournament)
            Map.NextGift.Hide();
        if (Map.TournamentWalk.WalksToNextLevel)
            EventMapScroll.JumpToPin();
    }

    // ---- 2. What the last level has won ----

    private IEnumerable<Wait> ShowWinnings()
    {
        var flights = StartRoutine(FlyWinnings());
        // Players who go straight on to the next level don't wait for what flies.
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
        if (crown != null && PlayButtonCrown.IsShownFor(TrophyTournamentManager.Instance.Streak.Wins))
            yield return StartRoutine(crown.ChangeCrown());
    }

    // ---- 3. The ground ----

    private IEnumerable<Wait> ShowGround()
    {
        // Players who try a level of a tournament again wait for nothing.
        var triesAgain = Map.State.OpensLevelWindow && !Map.TournamentWalk.IsPending;
        if (Map.ShowsTournament && !triesAgain)
            yield return Wait.Seconds(TournamentPause);
        // It may take a while to load a ground. What has changed so far is drawn before.
        yield return Wait.Frame;

        ChooseEpisode();
        if (!Map.ShowsTournament)
            Object.Require<SeasonOnMap>().ApplyTheme(Map.State.IsSeason);
        foreach (var wait in Map.GroundLoader.SwitchGround())
            yield return wait;
    }

    private static void ChooseEpisode()
    {
        // An event has one episode only.
        if (!Map.ShowsRoad)
            Map.State.ShowEpisode(1);
        else if (Map.State.EpisodeNumber == 0)
            Map.State.ShowEpisode(Map.NewestEpisode);
    }

    // ---- 4. The pin ----

    private IEnumerable<Wait> SendPin()
    {
        // The pin of an event is hidden until its ground lies in its place, a frame from now.
        yield return Wait.Frame;
        yield return Map.PinGuide.MoveToNewestLevel();
        if (Map.State.IsSeason)
            ShowLevelsOfSeason();
    }

    private void ShowLevelsOfSeason()
    {
        Object.Require<EventMap>().ShowLevels();
        Object.Require<SeasonGiftOnMap>().Refresh();
    }

    // ---- 5. Events ----

    private IEnumerable<Wait> SettleEvents()
    {
        // Only events that have resumed know what has ended while the game was closed. And no window may open below
        // the clip between two levels.
        while (!UserProfile.Instance.HaveEventsResumed || ServiceWindow.Newest is ClipScreen)
            yield return Wait.Frame;
        if (Map.ShowsTournament)
            yield return StartRoutine(Object.Require<LevelTournamentMapReturn>().Settle());
    }

    // ---- 6. Buttons, and windows that open by themselves ----

    private void ShowRest()
    {
        Map.LevelTournamentButton.Refresh();
        if (Object.Get<FriendsOnMap>() is { } friends)
            friends.ShowFriends();
        // A game that is left open over night hears of the new day here.
        if (!Map.ShowsTournament)
            DailyCard.Instance.AnnounceIfDue();
        Map.NextGift.CallLater(nameof(NextGiftSign.Refresh), NextGiftDelay);
    }

    /// <summary>
    /// Lets windows open by themselves again: puts all news that are due into the map's queue, and opens the first
    /// window of it. The game's introduction ends with this, too.
    /// </summary>
    public void End()
    {
        // The queue shows the first entry that is added to it at once. If something has waited during the return,
        // nobody does that.
        var hasWaited = MapQueue.Entries.Count > 0;
        IsRunning = false;
        MapNews.AnnouncePending(Map.ShowsRoad);
        Map.State.ClearLastLevel();
        Map.TournamentWalk.EndWalk();
        InputController.Instance.DisableInputFor(InputPause);
        if (hasWaited && MapController.IsMapOnTop)
            Map.QueueRunner.ShowNext();
    }
}
