using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Runs each time the map is shown: brings back its ground and its buttons, plays what the last level has won, leads
/// the pin on, and ends with the news that wait for the player.
/// </summary>
public partial class MapController
{
    /// <summary>Seconds for which the map of a tournament stands still before its pin moves.</summary>
    private const float TournamentPause = 0.5f;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>
    /// The player is in the levels that a tournament brings along. <see cref="ShowsTournament"/> follows with the next
    /// return.
    /// </summary>
    private static bool IsTournament => !LevelScreen.IsOrdinaryLevel;

    /// <summary>
    /// A level is over, and the map is about to be shown: notes what <see cref="RunReturn"/> has to do for it.
    /// </summary>
    public void Return(MapReturn back)
    {
        State.Take(back);
        // The win has asked the cloud for new levels. If they have come by now, the game is not won.
        isGameWon |= back.IsGameWon && UserProfile.HasWonAll;
        // On the road nothing reads this: it would stay set until the next tournament.
        walksOn |= back.WalksOn && IsTournament;
        if (back.StartsOverFrom > 0)
            StartOverFrom(back.StartsOverFrom);
        NotePoints(back.Win);
        if (back.ShowsLeagueList)
            Leagues.ListNews.NoteLevelPlayed();
        NoteWonEpisode(back);
        NoteForOffers(back);
    }

    /// <summary>
    /// The player leaves a tournament's map: nothing that its last level has set going opens or moves any more.
    /// </summary>
    public void ForgetReturn()
    {
        ForgetEntries();
        State.ForgetLevelWindow();
        walksOn = false;
        StartsOverFrom = 0;
    }

    /// <summary>Begins the return anew; one that is still on its way ends.</summary>
    public void RestartReturn()
    {
        StopRoutine(nameof(RunReturn));
        StartRoutine(nameof(RunReturn));
    }

    /// <summary>How many returns have begun.</summary>
    private int returnCount;

    /// <summary>Plays a return. It ends early if a later one begins, which has all of it to do again.</summary>
    public IEnumerator<Wait> RunReturn()
    {
        var own = ++returnCount;
        using var steps = PlayReturn();
        while (own == returnCount && steps.MoveNext())
            yield return steps.Current;
    }

    private IEnumerator<Wait> PlayReturn()
    {
        while (!MapScreen.IsLoaded || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        ShowMapAtOnce();

        // Until QueueNews, events that end or begin open no window: all is told there, in its order.
        IsReturning = true;
        var winnings = StartRoutine(ShowWinnings());
        // Players who go straight on to the next level wait for nothing.
        if (!State.OpensLevelWindow)
            yield return winnings;
        ShowSideButtons();

        // Players who try again wait for nothing, unless the pin has a way to go first.
        var goesStraightOn = State.OpensLevelWindow && !walksOn && StartsOverFrom == 0;
        if (ShowsTournament && !goesStraightOn)
            yield return Wait.Seconds(TournamentPause);
        yield return StartRoutine(nameof(EnsureEpisode));
        yield return StartRoutine(PrepareGround());
        yield return StartRoutine(nameof(ShowNewLevel));

        var isPinOnItsWay = !ShowsTournament && SendPinToNewestLevel();
        // News are told when the pin has come.
        if (isPinOnItsWay && !State.OpensLevelWindow)
            yield return PlayerPin!.StartRoutine(PlayerPin.Arrive());
        if (State.IsSeason)
            DrawSeason();

        // Only events that have resumed know what has ended while the game was closed. And nothing opens below the clip
        // between two levels.
        while (!UserProfile.Instance.HaveEventsResumed || ServiceWindow.Newest is ClipScreen)
            yield return Wait.Frame;
        var isTournamentWon = IsTournamentWon;
        if (isTournamentWon)
            State.ForgetLastLevel();
        if (ShowsTournament)
            yield return StartRoutine(EndOrRewindEvent(isTournamentWon));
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
    private void ShowMapAtOnce()
    {
        CallLater(nameof(ShowLevelNumber), 1);
        ShowsTournament = IsTournament;
        ShowLastGround();
        if (ShowsRoad)
            PlacePinInNewBlock();
        ShowEventButtons();
        MapScreen.Instance!.ShowCrownOnPlayButton(countsNewWins: false);
        if (ShowsTournament)
            Show(GiftEventContainer, false);
    }

    private void ShowSideButtons()
    {
        CallLater(nameof(ShowTournamentButtons), 1);
        if (!ShowsTournament)
        {
            ShowRoadButtons();
            return;
        }

        // Whoever is in the tournament needs no window that announces it.
        LevelTournamentManager.NoteTold();
        ShowOnlyTournamentButtons();
    }

    /// <summary>Lets what the last level has won fly to the buttons of its events, one after the other.</summary>
    private IEnumerator<Wait> ShowWinnings()
    {
        if (!ShowsTournament && BlastTournamentClock.Instance.RemainingTime > 0)
            yield return StartRoutine(FlyBlasts());
        if (!ShowsTournament && StarTournamentClock.Instance.RemainingTime > 0 && areStarsDue)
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
        if (State.IsSeason)
            SlideSeasonHome();
        if (Object.Get<FriendsOnMap>() is { } friends)
            friends.ShowFriends();
        // A game that is left open over night hears of the new day here.
        if (!ShowsTournament)
            MegaBonusManager.Instance.AnnounceDueCard();
        QueueNews();
        CallLater(nameof(ShowNextGift), 1);
        if (!ShowsTournament)
            CallLater(nameof(ShowAdsAfterFewSeconds), 2);
    }

    /// <summary>Does nothing in this edition.</summary>
    public void ShowAdsAfterFewSeconds() { }
}
