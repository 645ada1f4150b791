using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way back to the map: its ground, its buttons, what the last level owes, and then the queue.</summary>
public partial class MapController
{

    /// <summary>Side buttons that the road has and tournaments do not.</summary>
    public List<SceneObject> RoadButtons = [];

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>A tournament's own levels are shown.</summary>
    private static bool IsTournament => !LevelScreen.IsOrdinaryLevel;

    /// <summary>A level is over, and the map is about to be shown. What it says goes on to those who act on it.</summary>
    public void Return(MapReturn back)
    {
        State.Take(back);
        // The win itself asks for a new land, and that may have come meanwhile.
        isGameWon |= back.IsGameWon && UserProfile.HasWonAll;
        // On the road nothing reads this: it would stay set until the next tournament.
        walksOn |= back.WalksOn && IsTournament;
        if (back.StartsOverFrom > 0) StartOverFrom(back.StartsOverFrom);
        NotePoints(back.Win);
        if (back.ShowsLeagueList) Leagues.ListNews.NoteLevelPlayed();
        NoteWonEpisode(back);
        NoteForOffers(back);
    }

    /// <summary>Ends what the last level has set going: nothing of it opens or moves any more.</summary>
    public void ForgetReturn()
    {
        ForgetEntries();
        State.ForgetBoostScreen();
        walksOn = false;
        StartsOverFrom = 0;
    }

    /// <summary>Begins the return anew; one that is still on its way ends.</summary>
    public void RestartReturn()
    {
        StopRoutine(nameof(RunReturn));
        StartRoutine(nameof(RunReturn));
    }

    public IEnumerator<Wait> RunReturn()
    {
        // Whoever starts it by its name does not have to know that another one may still run.
        var run = ++returnRun;
        while (!MapScreen.IsLoaded || UserProfile.LastUnlockedLevel == 0) yield return Wait.Frame;
        CallLater(nameof(ShowLevelNumber), 1);
        ShowsTournament = IsTournament;
        ShowLastGround();
        if (!ShowsTournament && !State.IsTheme) PlacePinInNewBlock();
        ShowEventButtons();
        MapScreen.Instance!.ShowCrownOnPlayButton(false);
        if (ShowsTournament) Show(GiftEventContainer, false);
        // Whatever ends or begins meanwhile waits until all is told in its order.
        IsReturning = true;
        var owed = StartRoutine(ShowOwed());
        // Whoever goes straight on to the next level waits for nothing.
        if (!State.OpensBoostScreen) yield return owed;
        if (run != returnRun) yield break;

        CallLater(nameof(ShowTournamentButtons), 1);
        if (ShowsTournament) PrepareEventButtons();
        else PrepareRoadButtons();
        // Whoever tries again waits for nothing, unless the pin has a way to go first.
        var goesStraightOn = State.OpensBoostScreen && !walksOn && StartsOverFrom == 0;
        if (ShowsTournament && !goesStraightOn) yield return Wait.Seconds(0.5f);
        yield return StartRoutine(nameof(EnsureEpisode));
        yield return StartRoutine(PrepareGround(State.EpisodeNumber));
        yield return StartRoutine(nameof(ShowNewLevel));
        if (run != returnRun) yield break;
        // What waits is told when it has come.
        if (!ShowsTournament && SendPinToNewestLevel() && !State.OpensBoostScreen)
        {
            yield return PlayerPin!.StartRoutine(PlayerPin.Arrive());
            if (run != returnRun) yield break;
        }

        if (State.IsTheme)
        {
            // Nothing opens the new level here later: it is drawn open.
            State.ForgetUnlockedLevel();
            FillLevels();
            PlaceThemeReward();
        }

        // What has been won or has ended while the game was closed is known only then.
        // And nothing opens below the clip between two levels.
        while (!UserProfile.Instance.HaveEventsResumed || ServiceWindow.Newest is ClipScreen) yield return Wait.Frame;
        if (run != returnRun) yield break;
        var isTournamentWon = IsTournamentWon;
        if (isTournamentWon) State.ForgetLastLevel();
        if (ShowsTournament) yield return StartRoutine(EndOrRewindEvent(isTournamentWon));
        if (run == returnRun) FinishReturn();
    }

    /// <summary>What the last level has brought to the events, one after the other.</summary>
    private IEnumerator<Wait> ShowOwed()
    {
        if (!ShowsTournament && BlastTournamentClock.Instance.RemainingTime > 0) yield return StartRoutine(FlyBlasts());
        if (!ShowsTournament && StarTournamentClock.Instance.RemainingTime > 0 && areStarsDue)
            yield return StartRoutine(FlyStars());
        // The tournament may have ended, and nothing has flown.
        LandPoints();
        // On the way back from a tournament the play button is still hidden, and could not run it.
        if (OwesCrown && FlyingCrown != null) yield return StartRoutine(FlyingCrown.ChangeCrown());
    }

    private int returnRun;

    private void FinishReturn()
    {
        if (!AdRemoval.IsOwned && !ShowsTournament) Object.ShowPart("SafeArea/btn-removeAds", true);
        UpdateLevelTournamentButtons();
        if (State.IsTheme) SlideThemeHome();
        if (Object.Get<FriendsOnMap>() is { } friends) friends.ShowFriends();
        // A game that is left open over night hears of the new day here.
        if (!ShowsTournament) MegaBonusManager.Instance.AnnounceDueCard();
        QueueNews();
        CallLater(nameof(ShowNextGift), 1);
        if (!ShowsTournament) CallLater(nameof(ShowAdsAfterFewSeconds), 2);
    }

    public void ShowAdsAfterFewSeconds()
    {
    }

    /// <summary>Makes sure that the map knows which episode it shows.</summary>
    public IEnumerator<Wait> EnsureEpisode()
    {
        var profile = UserProfile.Instance;
        if (IsTournament)
        {
            if (UserProfile.EventLevelRecords.Count == 0)
            {
                profile.LoadEventLevelRecords(UserProfile.PlayedEventName);
                State = new MapState();
                State.ShowTheme();
            }
        }
        else if (UserProfile.LevelRecords.Count == 0)
        {
            profile.LoadLevelRecords();
            yield return Wait.Frame;
            State = new MapState();
        }

        // The flags of the last level belong to the return that is running now.
        if (State.EpisodeNumber == 0) State.ShowEpisode(NewestEpisode);
        yield return Wait.Frame;
    }

    private static int NewestEpisode => UserProfile.Instance.GetEpisodeNumber(UserProfile.LastUnlockedLevel, "");

    /// <summary>The map's own opening; nothing calls it by itself.</summary>
    public IEnumerator<Wait> PlayOpening()
    {
        if (UserProfile.PlayedEventName.Length == 0) RestartTweens("EPI-0");
        yield return Wait.Seconds(1);
        RestartReturn();
    }

    private void RestartTweens(string id)
    {
        foreach (var tween in TweensOf(id)) tween.Restart();
    }

    /// <summary>The prepared tweens of the map that have this id; wide windows have some of their own.</summary>
    internal PreparedTween[] TweensOf(string id)
    {
        if (OrientationDetector.IsLandscape) id += "-L";
        return [.. Object.GetAllBelow<PreparedTween>(true).Where(tween => tween.Id == id)];
    }
}
