using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the map back each time it is shown, most often after a level. The player sees the last map at once, then what
/// the level has won, and how the pin goes on from there. News come last, for their windows would hide all that.
/// </summary>
public partial class MapController
{
    /// <summary>Seconds for which the map of a tournament stands still before its pin moves.</summary>
    private const float TournamentPause = 0.5f;

    /// <summary>Seconds from the start or end of a return until what is less urgent shows.</summary>
    private const float LevelNumberDelay = 1,
        NextGiftDelay = 1,
        AdDelay = 2;

    /// <summary>Seconds in which taps are not heard at the end of a return.</summary>
    private const float InputPause = 0.5f;

    internal TournamentWalk TournamentWalk { get; } = new();

    /// <summary>
    /// From the moment in which the map is shown until <see cref="QueueNews"/>: nothing opens by itself meanwhile.
    /// </summary>
    public bool IsReturning { get; private set; }

    // ---- What the last level leaves to do ----

    /// <summary>
    /// A level is over, and the map is about to be shown: notes what <see cref="RunReturn"/> has to do for it. If an
    /// earlier return was cut short, what it has left undone stays noted, too.
    /// </summary>
    public void Return(MapReturn back)
    {
        State.Take(back);
        NoteTournamentWalk(back);
        Object.Require<LeagueFlights>().NoteWin(back.Win);
        if (back.ShowsLeagueList)
            LeagueManager.Instance.ListNews.NoteLevelPlayed();
        Object.Require<TreasureOnMap>().NoteWin(back.Win);
        // The starter pack is not offered in the middle of a tournament, only when the player has to start over.
        if (LevelScreen.IsOrdinaryLevel || back.StartsOverFrom > 0)
            StarterPackController.Instance.NoteLevelEnd();
    }

    private void NoteTournamentWalk(MapReturn back)
    {
        // On the road nobody walks it off: it would wait for the next tournament.
        if (back.WalksOn && !LevelScreen.IsOrdinaryLevel)
            TournamentWalk.WalkOnLater();
        if (back.StartsOverFrom > 0)
            TournamentWalk.StartOverLater(back.StartsOverFrom);
    }

    /// <summary>
    /// The player leaves a tournament's map: nothing that its last level has set going opens or moves any more.
    /// </summary>
    public void ForgetReturn()
    {
        MapQueue.Clear();
        State.ForgetLevelWindow();
        TournamentWalk.Forget();
    }

    /// <summary>The window that celebrates a new episode has closed: the pin walks to its first level.</summary>
    public void AfterUnlockAnimation()
    {
        State.UnlockLevel();
        RestartReturn();
    }

    // ---- The return ----

    /// <summary>Begins a return. One that is still on its way ends, for this one has all of it to do again.</summary>
    public void RestartReturn()
    {
        StopRoutine(nameof(RunReturn));
        StartRoutine(nameof(RunReturn));
    }

    /// <summary>
    /// Called by <see cref="RestartReturn"/> only: two returns at a time would get into each other's way.
    /// </summary>
    public IEnumerator<Wait> RunReturn()
    {
        // In this order: the first step decides whether the road or a tournament is shown, the pin needs its ground,
        // and a tournament may only be settled once its events have resumed.
        IEnumerator<Wait>[] steps =
        [
            ShowMapAtOnce(),
            ShowWinnings(),
            BringGround(),
            LeadPin(),
            WaitForEvents(),
            SettleTournament(),
        ];
        // Not routines of their own: RestartReturn has to end the step that is under way together with this one.
        foreach (var step in steps)
            while (step.MoveNext())
                yield return step.Current;
        FinishReturn();
    }

    /// <summary>Shows all that needs no time, so that the player sees a whole map from the first picture.</summary>
    private IEnumerator<Wait> ShowMapAtOnce()
    {
        while (!MapScreen.IsLoaded || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        SideButtons.CallLater(nameof(MapSideButtons.ShowLevelNumber), LevelNumberDelay);
        FollowPlayer();
        ground.ShowLast();
        if (ShowsRoad)
            PinGuide.PlaceInNewBlock();
        SideButtons.ShowEventButtons();
        MapScreen.Instance!.PlayButton.ShowCrown(TrophyTournamentManager.Instance.ShownWins);
        if (ShowsTournament)
            NextGift.Hide();
        // From now on events open no window when they begin or end: QueueNews tells all, in its order.
        IsReturning = true;
    }

    /// <summary>
    /// Lets what the last level has won fly to the buttons of its events. Players who go straight on to the next level
    /// don't wait for it.
    /// </summary>
    private IEnumerator<Wait> ShowWinnings()
    {
        var flights = StartRoutine(FlyWinnings());
        if (!State.OpensLevelWindow)
            yield return flights;
        SideButtons.ShowAll();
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
        var triesAgain = State.OpensLevelWindow && !TournamentWalk.IsDue;
        if (ShowsTournament && !triesAgain)
            yield return Wait.Seconds(TournamentPause);
        yield return StartRoutine(EnsureEpisode());
        if (!ShowsTournament)
            Object.Require<SeasonOnMap>().DressMap(State.IsSeason);
        yield return StartRoutine(ground.Prepare());
    }

    /// <summary>Makes sure that the levels have their records, and that the map knows which episode it shows.</summary>
    private IEnumerator<Wait> EnsureEpisode()
    {
        if (LevelRecords.Road.Count == 0)
        {
            LevelRecords.Load();
            yield return Wait.Frame;
            State = new MapState();
        }

        if (State.EpisodeNumber == 0)
            State.ShowEpisode(NewestEpisode);
        yield return Wait.Frame;
    }

    /// <summary>Leads the pin to the newest level. The news wait until it has come.</summary>
    private IEnumerator<Wait> LeadPin()
    {
        // The pin of an event is hidden until its ground lies in its place, a frame from now.
        yield return Wait.Frame;
        if (PlayerPin != null)
            PlayerPin.Object.SetActive(true);
        if (ShowsTournament)
        {
            yield return StartRoutine(PinGuide.LeadInTournament());
            yield break;
        }

        var isOnItsWay = PinGuide.SendToNewestLevel();
        if (isOnItsWay && !State.OpensLevelWindow)
            yield return PlayerPin!.StartRoutine(PlayerPin.Arrive());
        if (!State.IsSeason)
            yield break;
        ShowEventLevels();
        Object.Require<SeasonGiftOnMap>().Refresh();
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
        if (ShowsTournament)
            yield return StartRoutine(Object.Require<RoundsReturn>().Settle());
    }

    private void FinishReturn()
    {
        if (!AdRemoval.IsOwned && !ShowsTournament)
            Object.ShowPart("SafeArea/btn-removeAds", true);
        RoundsButton.Refresh();
        if (Object.Get<FriendsOnMap>() is { } friends)
            friends.ShowFriends();
        // A game that is left open over night hears of the new day here.
        if (!ShowsTournament)
            MegaBonusManager.Instance.AnnounceDueCard();
        QueueNews();
        NextGift.CallLater(nameof(NextGiftSign.Refresh), NextGiftDelay);
        if (!ShowsTournament)
            CallLater(nameof(ShowAdsAfterFewSeconds), AdDelay);
    }

    /// <summary>Other editions show ads here; in this one it does nothing.</summary>
    public void ShowAdsAfterFewSeconds() { }

    // ---- Its end ----

    /// <summary>From now on windows may open by themselves.</summary>
    internal void EndReturn() => IsReturning = false;

    /// <summary>
    /// Ends a return to the map: puts all that is due into the queue, and opens the first window of it.
    /// </summary>
    public void QueueNews()
    {
        // The queue shows the first entry that is added to it at once. If something has waited during the return,
        // nobody does that.
        var hasWaited = MapQueue.Entries.Count > 0;
        EndReturn();

        // People who make levels want to play on, and nothing else.
        News[] allNews = GameEditor.IsMakingLevels ? [MapNews.NextLevel] : MapNews.All;
        // Chosen first, for a news may already lead to another map.
        var newsOfThisMap = ShowsRoad ? allNews : allNews.Where(news => news.OnEveryMap).ToArray();
        foreach (var news in newsOfThisMap)
            if (news.IsDue())
                news.Tell();

        State.ForgetLastLevel();
        InputController.Instance.DisableInputFor(InputPause);
        if (hasWaited && IsMapOnTop)
            QueueRunner.ShowFirst();
    }
}
