/*
 * Goes through a table of conditions when the player returns to the map, and lets each one that
 * holds queue its window or call the tournament or offer it concerns. CheckAllPopupsCondition
 * drives this, and several entries use the same Show methods as the handlers of running events.
 * The entries share flags, and an action may change one that a later entry reads, so their order
 * matters. Resetdata then clears what was set for a single return. Windows go to
 * AddDetailsInPopupList with a priority and, where needed, values for the screen that opens.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>At the end of every return to the map: what the other rooms have to tell the player goes into the queue.</summary>
public partial class EpisodeScreenManager
{
    /// <summary>
    /// Saved settings are found by these exact spellings; with a changed one the game would no
    /// longer know what the player has already been told or given.
    /// </summary>
    private const string TrophyLossKey = "TrophyLoassPopup", LeagueRewardKey = "League_EntryRewardGiven", TrophyKey = "TrophyTournamentPopup";
    private const float OfferOfOthersDelay = 1, LeastTournamentTime = 10;

    /// <summary>The player has won the last level of the game.</summary>
    public bool DoShowComingSoon;

    /// <summary>The map was reached from the window of a won level.</summary>
    public bool isFromLevelComplete_spotad;

    /// <summary>The next return puts the player's frame beside the current level.</summary>
    public bool MoveFrameToPosition;

    /// <summary>This pass has told of the row of wins; a lost row would be the same news.</summary>
    private bool hasToldTrophy;

    /// <summary>On which maps a condition counts, when it holds, and what it does. They are looked at in this order.</summary>
    private static readonly (bool OnRoadOnly, Func<EpisodeScreenManager, bool> Holds, Action<EpisodeScreenManager> Act)[] Conditions =
    [
        (false, _ => MegaBonusManager.Instance.ShowDailyBonus, map => map.dailyBonusActivated(true)),
        (false, map => map.DoShowComingSoon, map =>
        {
            // Cleared before the window is queued: the first entry of an empty queue is shown at
            // once, and the next return must not announce this again.
            map.DoShowComingSoon = false;
            Queue("ComingSoon", PopupPriority.RuntimeCondition);
        }),
        (false, _ => Candy.doShowRewardScreen && Candy.isRewardpopupViewed, _ =>
        {
            Candy.isRewardpopupViewed = false;
            Queue("CandyTournament_leaderboard", PopupPriority.Ghost);
        }),
        (false, _ => Candy.doShowStartScreen, map => map.ShowCandyTournament_StartScreen()),
        (false, _ => Candy.doShowCloseScreen, map => map.ShowCandyTournament_CloseScreen()),
        (false, _ => Candy.doShowLeaderboardAfterLevelComplete && Candy.isFirstLevelCompleted, _ =>
        {
            Candy.doShowLeaderboardAfterLevelComplete = false;
            Queue("CandyTournament_leaderboard", PopupPriority.Ghost);
        }),
        (true, _ => UserProfile.RunningEvent.Length == 0, map => map.MoveFrameToPosition = true),
        (true, _ => CountsTrophies && (Trophies.TrophyStatusCount < Trophies.GetTrophyStatus() || Trophies.isLossTrophy), map =>
        {
            map.hasToldTrophy = true;
            Trophies.isLossTrophy = false;
            Trophies.isfromEpisodeScreen = true;
            Queue("TrophyTournament", PopupPriority.RuntimeCondition);
        }),
        (true, map => !map.hasToldTrophy && !Settings.Has(TrophyLossKey) && CountsTrophies && Trophies.TrophyStatusCount == 5, _ =>
        {
            Trophies.isfromEpisodeScreen = true;
            // Only the presence of the key is asked for, so storing 0 is enough to tell of this
            // once.
            Settings.SetInt(TrophyLossKey, 0);
            Queue("Trophy_Loss", PopupPriority.RuntimeCondition);
        }),
        (true, _ => Settings.Has("League_DisaplyChangePopup") && Settings.GetInt("IsRewardClaimed") == 1, _ => League.DisplayLeagueStatusChangeScreen()),
        (true, _ => League.doShowEntryScreen, _ => League.DisplayEntryScreen(true)),
        (true, _ => League.doShowEntryRewardScreen && Settings.GetInt(LeagueRewardKey) == 1, _ => League.DisplayEntryRewardScreen()),
        (true, _ => League.doShowEntryCloseScreen, _ => League.DisplayEntryClosePopup()),
        (true, _ => Blasts.doShowStartScreen || Stars.doShowStartScreen, map => map.ShowLeaderbaordTournament_StartScreen()),
        (true, _ => (Blasts.doShowRewardScreen || Stars.doShowRewardScreen) && !League.DoShowedLeagueWinnerPopup,
            map => map.ShowLeaderBoardTournament_WinnerScreen()),
        (true, _ => Blasts.doShowCloseScreen || Stars.doShowCloseScreen, map => map.ShowLeaderBoardTournament_CloseScreen()),
        (true, _ => (Blasts.doShowRewardScreen && Blasts.isRewardpopupViewed) || (Stars.doShowRewardScreen && Stars.isRewardpopupViewed),
            map => map.ShowLeaderboardTournament_CompleteScreen()),
        (true, _ => League.doShowLeaderboardScreenAfterLevel && League.didPlayedLevel, map => map.ShowTournametLeaderboard_RankingScreen(true)),
        (true, _ => true, map =>
        {
            // Three separate checks, not a choice: if two flags are set, both windows are queued,
            // and CheckForGiftEventStatus runs after each.
            if (Gifts.doShowStartScreen) map.TellGiftEvent("LevelGiftEventStart", PopupPriority.RuntimeCondition);
            if (Gifts.doShowRewardScreen) map.TellGiftEvent("LevelGiftEventWinner", PopupPriority.RuntimeCondition);
            if (Gifts.doShowCloseScreen) map.TellGiftEvent("LevelGiftEventClose", PopupPriority.RuntimeCondition);
        }),
        (true, map => map.isFromLevelComplete_spotad && GameUIController.instance.SessionReset_spotad, map =>
        {
            map.isFromLevelComplete_spotad = false;
            map.CallLater(nameof(CallSpotad), OfferOfOthersDelay);
        }),
        (true, _ => LevelTournamentManager.Instance.IsRewardOwed, map => map.LeadToOwedReward()),
        (true, _ => IsLevelTournamentNew, _ => TellLevelTournament(PopupPriority.RuntimeCondition)),
        (true, _ => Settings.GetInt(TrophyKey) == 0 && IsTrophyTournamentActive && Trophy_Timer.Instance.TrophyTime > 0,
            _ => Queue("TrophyTournament", PopupPriority.RuntimeCondition)),
        (false, _ => UserProfile.instance.doShowUpdateScreen, _ => Queue("GameUpdateScreen", PopupPriority.GameUpdate)),
        (false, _ => Startup.doShowPopup && Startup.isStartupOfferAvailable && Startup.doShowOnEpisodeScreen, _ =>
        {
            Startup.doShowOnEpisodeScreen = false;
            AddDetailsInPopupList(new PopupQueue("StartupScreen", true, PopupPriority.RuntimeCondition, typeof(StartupScreen),
                [new(nameof(StartupScreen.lastScreen), ScreenNames.EpisodeScreen)]));
        }),
        (true, _ => ThemeSale_Single.IsDue && UserProfile.LastUnlokedLevel > 1, _ => AddDetailsInPopupList(new PopupQueue("ThemeSale_nonPaying_1", true, PopupPriority.Sale,
            typeof(ThemeSale_Single), [new(nameof(ThemeSale_Single.lastScreen), Startup.doShowPopup ? "LevelCompleteClose" : "EpisodeLaunch")]))),
        (true, _ => OfferController.Instance.isNews, _ => EpisodeScreen.instance!.TellOffer()),
        (false, map => map.EpisodeData._callBoostScreen, map =>
        {
            map.EpisodeData._callBoostScreen = false;
            QueueBoostScreen();
        }),
    ];

    public void CheckAllPopupsCondition()
    {
        // With a creator no window is queued at all; the flags for one return stay as they are,
        // and input is not paused either.
        if (GameEditor.withCreator) return;
        // Has to be read before the loop adds anything. With two entries waiting, the first of the
        // queue is started below; with none, the first window that the loop adds is already
        // showing and must not be started again.
        var waited = lst_popups.Count > 0;
        // With isNormalFlowRunning false, the start event of a level tournament may lead to an
        // owed reward.
        isNormalFlowRunning = hasToldTrophy = false;
        var isOnRoad = !isEventLevel && !EpisodeData._isSpecialEpisode;
        // There is no stop at the first hit, so one return can queue several windows. Each
        // condition is tested just before its own action and sees what earlier actions changed: a
        // league result that is queued clears isRewardpopupViewed, for example, and the entry for
        // a completed tournament further down then no longer holds for it.
        foreach (var (onRoadOnly, holds, act) in Conditions)
            if ((isOnRoad || !onRoadOnly) && holds(this)) act(this);
        // Not before the loop: its actions still read _callBoostScreen, and _unlockEpisode, which
        // keeps candy and league windows out of the queue.
        Resetdata();
        InputController.instance.DisableInputForDelay(InputPause);
        // The first one that was added to an empty queue has been shown already.
        if (waited && IsMapOnTop) StartFirstEntry();
    }

    /// <summary>The screens around a level set these for one return only.</summary>
    public void Resetdata()
    {
        EpisodeData._callBoostScreen = EpisodeData._swapEpisode = EpisodeData._unlockEpisode = EpisodeData._unlockLevel = false;
        // The entry in the table covers the road only; this also counts on the map of a special
        // episode, as long as no event runs.
        if (UserProfile.RunningEvent.Length == 0) MoveFrameToPosition = true;
    }

    /// <summary>Opens the window of the newest level as soon as nothing else waits.</summary>
    public void CallBoostScreenFromGameOn()
    {
        // QueueBoostScreen reads CurrentLevel while it builds the entry, so the level has to be
        // set first.
        UserProfile.SetCurrentLevel(UserProfile.LastUnlokedLevel);
        QueueBoostScreen();
    }

    /// <summary>
    /// Names a method of EpisodeScreen instead of a window, and passes false where Queue passes
    /// true. The level is read when the entry is made, not when its turn comes.
    /// </summary>
    private static void QueueBoostScreen() => AddDetailsInPopupList(new PopupQueue(nameof(EpisodeScreen.OpenBoostScreen), false, PopupPriority.Boost,
        typeof(EpisodeScreen), [new("level", UserProfile.CurrentLevel)]));

    private static void Queue(string window, PopupPriority priority) => AddDetailsInPopupList(new PopupQueue(window, true, priority));

    // ---- The other rooms ----

    private static CandyTournamentController Candy => CandyTournamentController.Instance;

    /// <summary>
    /// This and the accessors below look up their instance at each use, so the static table can be
    /// built before those instances exist.
    /// </summary>
    private static TournamentController Blasts => TournamentController.Instance;

    private static StarTournamentController Stars => StarTournamentController.Instance;

    private static LeagueManager League => LeagueManager.Instance;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    private static StartupOfferController Startup => StartupOfferController.Instance;

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    private static List<TournamentTypes> ActiveTournaments => TournamentManager.Instance.CurrentActiveTournaments;

    private static bool IsTrophyTournamentActive => ActiveTournaments.Contains(TournamentTypes.TrophyTournament);

    /// <summary>
    /// The minimum itself does not count yet: with a minimum of 20, the newest level has to be 21
    /// or higher.
    /// </summary>
    private static bool CountsTrophies =>
        IsTrophyTournamentActive && FirebaseController.Instance.remoteConfig.trophy_tournament_min_level < UserProfile.LastUnlokedLevel;

    /// <summary>
    /// Holds only while the setting is missing, and not for a tournament about to end: a remaining
    /// time of exactly 10 is already too short.
    /// </summary>
    private static bool IsLevelTournamentNew => !Settings.Has("LevelTournamentPopup")
        && TournamentManager.Instance.GetCurrentRunningLevelTournamentName().Length > 0 && LevelTournamentTimer.Instance.RemainingTime > LeastTournamentTime;

    /// <summary>The game was closed before the last level's reward: the tournament's map still leads to it, also after its time.</summary>
    private void LeadToOwedReward()
    {
        LevelTournamentManager.Instance.StartTournamentLevels();
        CallLater(nameof(StateAgain), PauseBetween);
    }

    /// <summary>
    /// Level_5 goes first if both kinds are active. If neither is, nothing is queued, yet input
    /// still rests for a second.
    /// </summary>
    private static void TellLevelTournament(PopupPriority priority)
    {
        InputController.instance.DisableInputForDelay(1);
        if (ActiveTournaments.Contains(TournamentTypes.Level_5)) Queue("LevelTournament_5_Start", priority);
        else if (ActiveTournaments.Contains(TournamentTypes.Level_10)) Queue("LevelTournament_10_Start", priority);
    }

    private void TellGiftEvent(string window, PopupPriority priority)
    {
        Queue(window, priority);
        CheckForGiftEventStatus();
    }
}
