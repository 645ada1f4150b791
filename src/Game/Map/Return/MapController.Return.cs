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

    private readonly TournamentWalk tournamentWalk = new();

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>
    /// The player is in the levels that a tournament brings along. The map may still show the road then:
    /// <see cref="ShowsTournament"/> follows with the next return.
    /// </summary>
    private static bool IsPlayerInTournament => !LevelScreen.IsOrdinaryLevel;

    /// <summary>
    /// A level is over, and the map is about to be shown: notes what <see cref="RunReturn"/> has to do for it.
    /// </summary>
    public void Return(MapReturn back)
    {
        // If an earlier return was cut short, what it has left undone stays noted, too.
        State.Take(back);
        NoteTournamentWalk(back);
        NoteWonGame(back);
        NotePoints(back.Win);
        if (back.ShowsLeagueList)
            Leagues.ListNews.NoteLevelPlayed();
        NoteWonEpisode(back);
        NoteWonLevel(back);
        NoteForOffers(back);
    }

    private void NoteTournamentWalk(MapReturn back)
    {
        // On the road nobody walks it off: it would wait for the next tournament.
        if (back.WalksOn && IsPlayerInTournament)
            tournamentWalk.WalkOnLater();
        if (back.StartsOverFrom > 0)
            StartOverFrom(back.StartsOverFrom);
    }

    /// <summary>
    /// The player leaves a tournament's map: nothing that its last level has set going opens or moves any more.
    /// </summary>
    public void ForgetReturn()
    {
        ForgetEntries();
        State.ForgetLevelWindow();
        tournamentWalk.Forget();
    }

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

    /// <summary>The window that celebrates a new episode has closed: the pin walks to its first level.</summary>
    public void AfterUnlockAnimation()
    {
        State.UnlockLevel();
        RestartReturn();
    }

    // ---- Its steps ----

    /// <summary>Shows all that needs no time, so that the player sees a whole map from the first picture.</summary>
    private IEnumerator<Wait> ShowMapAtOnce()
    {
        while (!MapScreen.IsLoaded || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        CallLater(nameof(ShowLevelNumber), LevelNumberDelay);

        ShowsTournament = IsPlayerInTournament;
        ShowLastGround();
        if (ShowsRoad)
            PlacePinInNewBlock();

        ShowEventButtons();
        MapScreen.Instance!.ShowCrownOnPlayButton(countsNewWins: false);
        if (ShowsTournament)
            Show(GiftEventContainer, false);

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
        ShowSideButtons();
    }

    /// <summary>The ground of an event takes the place of the road's, or the other way round.</summary>
    private IEnumerator<Wait> BringGround()
    {
        // Players who try a level again wait for nothing.
        var triesAgain = State.OpensLevelWindow && !tournamentWalk.IsDue;
        if (ShowsTournament && !triesAgain)
            yield return Wait.Seconds(TournamentPause);
        yield return StartRoutine(EnsureEpisode());
        yield return StartRoutine(PrepareGround());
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
        if (!ShowsTournament)
            yield break;
        var isWon = IsTournamentWon;
        // Only the treasure is left, and no level behind it.
        if (isWon)
            State.ForgetLastLevel();
        yield return StartRoutine(EndOrRewindEvent(isWon));
    }

    /// <summary>One event after the other. The map of a tournament has none of their buttons.</summary>
    private IEnumerator<Wait> FlyWinnings()
    {
        var areBlastsCounted = !ShowsTournament && BlastTournamentClock.Instance.RemainingTime > 0;
        if (areBlastsCounted)
            yield return StartRoutine(FlyBlasts());

        var areStarsCounted = !ShowsTournament && StarTournamentClock.Instance.RemainingTime > 0;
        if (areStarsCounted && areStarsDue)
            yield return StartRoutine(FlyStars());

        // The tournament may have ended, and nothing has flown.
        LandPoints();
        // On the way back from a tournament the play button with its crown is still hidden, and what is hidden runs no
        // routine: the map does.
        if (OwesCrown && FlyingCrown != null)
            yield return StartRoutine(FlyingCrown.ChangeCrown());
    }

    private void FinishReturn()
    {
        if (!AdRemoval.IsOwned && !ShowsTournament)
            Object.ShowPart("SafeArea/btn-removeAds", true);
        UpdateLevelTournamentButtons();
        if (Object.Get<FriendsOnMap>() is { } friends)
            friends.ShowFriends();
        // A game that is left open over night hears of the new day here.
        if (!ShowsTournament)
            MegaBonusManager.Instance.AnnounceDueCard();
        QueueNews();
        CallLater(nameof(ShowNextGift), NextGiftDelay);
        if (!ShowsTournament)
            CallLater(nameof(ShowAdsAfterFewSeconds), AdDelay);
    }

    /// <summary>Other editions show ads here; in this one it does nothing.</summary>
    public void ShowAdsAfterFewSeconds() { }
}
