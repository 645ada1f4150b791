using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way back to the map: its ground, its buttons, what the last level owes, and then the queue.</summary>
public partial class EpisodeScreenManager
{
    private const string IntroOver = "50000";

    /// <summary>The tournament level from which the pin walks back to the first one; 0 for none.</summary>
    public int ResetEventProgress;

    /// <summary>Side buttons that the road has and tournaments do not.</summary>
    public List<SceneObject> ButtonsToManage = [];

    private static RemoteConfig Remote => FirebaseController.Instance.remoteConfig;

    /// <summary>A tournament's own levels are shown.</summary>
    private static bool IsEvent => !GamePlayUI.IsOrdinaryLevel;

    /// <summary>A level is over, and the map is about to be shown. What it says goes on to those who act on it.</summary>
    public void Return(MapReturn back)
    {
        EpisodeData._unlockLevel |= back.UnlocksLevel;
        EpisodeData._callBoostScreen |= back.OpensLevelWindow;
        if (back.Episode > 0) EpisodeData._currentEpisodeNumber = back.Episode;
        // The win itself asks for a new land, and that may have come meanwhile.
        DoShowComingSoon |= back.IsGameWon && UserProfile.HasWonAll;
        // On the road nothing reads this: it would stay set until the next tournament.
        showLevelUnlockAnimation |= back.WalksOn && IsEvent;
        if (back.StartsOverFrom > 0)
        {
            ResetEventProgress = back.StartsOverFrom;
            // The frame is led back to the first level.
            callMoveAnim = false;
        }

        if (back.Win is { ShowsStars: true }) CallStarAnimationForStarTournament = back.Win.Level;
        if (back.Win is { ShowsBlasts: true }) collecredBlastsInLevel = back.Win.Blasts;
        ArePointsDue |= back.Win is { ShowsStars: true } or { ShowsBlasts: true, Blasts: > 0 };
        League.didPlayedLevel |= back.ShowsLeagueList;
        NoteWonLand(back);
        NoteForOffers(back);
    }

    /// <summary>Ends what the last level has set going: nothing of it opens or moves any more.</summary>
    public void ForgetReturn()
    {
        ForgetEntries();
        EpisodeData._callBoostScreen = showLevelUnlockAnimation = false;
        callMoveAnim = true;
        ResetEventProgress = 0;
    }

    /// <summary>Begins the return anew; one that is still on its way ends.</summary>
    public void RestartReturn()
    {
        StopRoutine(nameof(StateManager));
        StartRoutine(nameof(StateManager));
    }

    public IEnumerator<Wait> StateManager()
    {
        // Whoever starts it by its name does not have to know that another one may still run.
        var run = ++stateRun;
        while (!EpisodeScreen.IsLoaded || UserProfile.LastUnlokedLevel == 0) yield return Wait.Frame;
        CallLater(nameof(SetTitleText), 1);
        isEventLevel = IsEvent;
        ShowLastContent();
        if (!isEventLevel && !EpisodeData._isSpecialEpisode) PlaceFrameInNewBlock();
        ShowEventButtons();
        EpisodeScreen.instance!.SetTrophyOnPlayButton(false);
        if (isEventLevel) Show(giftEventContainer, false);
        // Whatever ends or begins meanwhile waits until all is told in its order.
        isNormalFlowRunning = true;
        var owed = StartRoutine(ShowOwed());
        // Whoever goes straight on to the next level waits for nothing.
        if (!EpisodeData._callBoostScreen) yield return owed;
        if (run != stateRun) yield break;

        CallLater(nameof(CheckRunningTournamentButtons), 1);
        if (isEventLevel) PrepareEventButtons();
        else PrepareRoadButtons();
        // Whoever tries again waits for nothing, unless the frame has a way to go first.
        var goesStraightOn = EpisodeData._callBoostScreen && !showLevelUnlockAnimation && ResetEventProgress == 0;
        if (isEventLevel && !goesStraightOn) yield return Wait.Seconds(0.5f);
        yield return StartRoutine(nameof(LoadEpisodeDataIfNull));
        yield return StartRoutine(SetEpisodeEnvironment(EpisodeData._currentEpisodeNumber));
        yield return StartRoutine(nameof(LevelUnlockAnimation));
        if (run != stateRun) yield break;
        // What waits is told when it has come.
        if (!isEventLevel && SendFrameToNewestLevel() && !EpisodeData._callBoostScreen)
        {
            yield return _movingObject!.StartRoutine(_movingObject.Arrive());
            if (run != stateRun) yield break;
        }

        MoveFrameToPosition = calledFromEnable = false;
        if (EpisodeData._isSpecialEpisode)
        {
            // Nothing opens the new level here later: it is drawn open.
            EpisodeData._unlockLevel = false;
            FillData();
            PlaceThemeReward();
        }

        // What has been won or has ended while the game was closed is known only then.
        // And nothing opens below the clip between two levels.
        while (!UserProfile.instance.HaveEventsResumed || ServiceWindow.Newest is ClipScreen) yield return Wait.Frame;
        if (run != stateRun) yield break;
        var isTournamentWon = IsTournamentWon;
        if (isTournamentWon) EpisodeData._unlockLevel = EpisodeData._unlockEpisode = EpisodeData._callBoostScreen = false;
        if (isEventLevel) yield return StartRoutine(EndOrRewindEvent(isTournamentWon));
        if (run == stateRun) FinishReturn();
    }

    /// <summary>What the last level has brought to the events, one after the other.</summary>
    private IEnumerator<Wait> ShowOwed()
    {
        if (!isEventLevel && TournamentTimerController.Instance.TournamentRemainingTime > 0) yield return StartRoutine(StartBlastAnimationForCompletedLevel());
        if (!isEventLevel && StarTournamentTimerController.Instance.TournamentRemainingTime > 0 && CallStarAnimationForStarTournament > 0)
            yield return StartRoutine(StartStarAnimationForCompletedLevel());
        // The tournament may have ended, and nothing has flown.
        LandPoints();
        // On the way back from a tournament the play button is still hidden, and could not run it.
        if (OwesCrown && TrophyBtnAnim != null) yield return StartRoutine(TrophyBtnAnim.TrophyAnimStart());
    }

    private int stateRun;

    private void FinishReturn()
    {
        if (!AdRemoval.IsOwned && !isEventLevel) Object.ShowPart("SafeArea/btn-removeAds", true);
        checkLevelTournamentStatus();
        if (EpisodeData._isSpecialEpisode) SlideThemeHome();
        if (Object.Get<FacebookEpisodeFriendsData>() is { } friends) friends.ShowFriendsData();
        // A game that is left open over night hears of the new day here.
        if (!isEventLevel) MegaBonusManager.instance.CheckForMegaBonus();
        CheckAllPopupsCondition();
        CallLater(nameof(CheckForGiftEventStatus), 1);
        if (!isEventLevel) CallLater(nameof(ShowAdsAfterFewSecondes), 2);
    }

    public void ShowAdsAfterFewSecondes()
    {
    }

    /// <summary>Makes sure that the map knows which episode it shows.</summary>
    public IEnumerator<Wait> LoadEpisodeDataIfNull()
    {
        var profile = UserProfile.instance;
        if (IsEvent)
        {
            Constants.introLevelNo = IntroOver;
            if (UserProfile.ThemelevelDetails.Count == 0)
            {
                profile.GetThemeLevelDetails(UserProfile.RunningEvent);
                EpisodeData = new EpisodeLevelData { _currentEpisodeNumber = 1, _isSpecialEpisode = true };
            }
        }
        else if (UserProfile.LevelDetails.Count == 0)
        {
            profile.LoadLevelData();
            yield return Wait.Frame;
            EpisodeData = new EpisodeLevelData { _currentEpisodeNumber = NewestEpisode };
        }

        // The flags of the last level belong to the return that is running now.
        if (EpisodeData._currentEpisodeNumber == 0) EpisodeData._currentEpisodeNumber = NewestEpisode;
        yield return Wait.Frame;
    }

    private static int NewestEpisode => UserProfile.instance.GetEpisodeNumberFromLevelNumber(UserProfile.LastUnlokedLevel, "");

    /// <summary>The map's own opening; nothing calls it by itself.</summary>
    public IEnumerator<Wait> IntroAnim()
    {
        if (UserProfile.RunningEvent.Length == 0) RestartTweens("EPI-0");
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
