/*
 * Answers gifts, the daily bonus, tournaments and leagues when they report a start, a win or an
 * end, by changing buttons on the map, queueing a window, or both. Handlers that queue windows
 * hold them back in situations such as an event level, a running level or the unlocking of an
 * episode. The return to the map uses several of these methods too and reads the same flags, so a
 * flag that is cleared here also decides what the next return tells.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the map does when an event begins, can be won or ends while it is shown.</summary>
public partial class EpisodeScreenManager
{
    private const float DailyBonusDelay = 0.4f;

    private static bool IsLevelPlayed => GamePlayUI.instance != null && GamePlayUI.instance.isGamePlay;

    // ---- Gifts and the daily bonus ----

    public void LevelGiftEventController_OnLevelGiftEventStarted()
    {
        if (isEventLevel) return;
        // The table of conditions reads this flag at each return; once cleared, it does not
        // announce the same start again.
        Gifts.doShowStartScreen = false;
        InputController.instance.EnableInput();
        TellGiftEvent("LevelGiftEventStart", PopupPriority.Gift);
    }

    public void HandleOnLevelGiftEventCompleted()
    {
        if (isEventLevel || !Gifts.doShowCloseScreen) return;
        InputController.instance.DisableInputForDelay(1);
        TellGiftEvent("LevelGiftEventClose", PopupPriority.Gift);
    }

    public void dailyBonusActivated(bool arg1)
    {
        // A level may begin during the delay, so CallDailyRewards asks again before it queues the
        // window.
        if (arg1 && !IsLevelPlayed) CallLater(nameof(CallDailyRewards), DailyBonusDelay);
    }

    public void CallDailyRewards()
    {
        if (!IsLevelPlayed) Queue("DailyRewards", PopupPriority.DailyRewards);
    }

    /// <summary>The maker's other games may show themselves once a session.</summary>
    public void CallSpotad()
    {
        // The banner count is asked for only once a banner is there. If either check fails, the
        // session's flag stays set, and a later return from a won level can try again.
        if (SpotAdsManager.Instance.IsBannerDownloaded && CrossPromotionBannerManager.Instance.CheckForBannerCount()) GameUIController.instance.SessionReset_spotad = false;
    }

    public void onSpotAdBannerDownloaded()
    {
    }

    // ---- Tournaments over levels of their own, and for wins in a row ----

    public void LevelTournamentManager_OnTournamentStartEvent(TournamentTypes arg1, bool status)
    {
        if (status && TournamentManager.Instance.GetCurrentRunningLevelTournamentName().Length > 0) checkLevelTournamentStatus();
        else ShowLevelTournamentButtons(false, false);
        // The buttons have been brought up to date on every map by now; the windows are for the
        // road only.
        if (isEventLevel || EpisodeData._isSpecialEpisode) return;
        // An owed reward comes before the news of a new tournament, but not while
        // isNormalFlowRunning is set; then the second test still gets its turn.
        if (status && !isNormalFlowRunning && LevelTournamentManager.Instance.IsRewardOwed) LeadToOwedReward();
        else if (IsLevelTournamentNew) TellLevelTournament(PopupPriority.LevelTournament);
    }

    public void TrophyTournamentManager_TrophyEvent(bool isStart)
    {
        Show(btn_TrophyTournament, isStart);
        // The crowns go with the event.
        if (!isStart && EpisodeScreen.instance != null) EpisodeScreen.instance.SetTrophyOnPlayButton(true);
        if (!isStart && _movingObject != null) _movingObject.SetTrophyOnFramMove();
        // A stored key of any value, even 0, ends the announcement here, whereas the table of
        // conditions asks for the value 0.
        if (!isStart || Settings.Has(TrophyKey)) return;
        InputController.instance.DisableInputForDelay(1);
        if (IsTrophyTournamentActive) Queue("TrophyTournament", PopupPriority.Trophy);
    }

    // ---- Tournaments with a list of the best ----

    public void TournamentController_OnTournamentScreenStatus(int status)
    {
        switch (status)
        {
            case 1:
                ShowLeaderbaordTournament_StartScreen();
                break;
            case 2:
                ShowLeaderBoardTournament_WinnerScreen();
                break;
            case 3:
                ShowLeaderboardTournament_CompleteScreen();
                break;
        }
    }

    public void StarTournamentController_OnTournamentScreenStatus(StarTournamentController.TournamentScreen obj)
    {
        switch (obj)
        {
            case StarTournamentController.TournamentScreen.Start:
                ShowLeaderbaordTournament_StartScreen();
                break;
            case StarTournamentController.TournamentScreen.Close:
                // The winner's method serves the close as well: it picks the closed window while
                // Stars.doShowCloseScreen is set, and the list otherwise.
                ShowLeaderBoardTournament_WinnerScreen();
                break;
            case StarTournamentController.TournamentScreen.Win:
                ShowLeaderboardTournament_CompleteScreen();
                break;
        }
    }

    public void CandyTournamentController_OnTournamentScreenStatus(CandyTournamentController.TournamentScreen obj)
    {
        // A status that comes during the gift animation is dropped by this handler, not kept for
        // later.
        if (isGiftAnimationRunning) return;
        switch (obj)
        {
            case CandyTournamentController.TournamentScreen.Start:
                ShowCandyTournament_StartScreen();
                break;
            case CandyTournamentController.TournamentScreen.Close:
                ShowCandyTournament_CloseScreen();
                break;
            case CandyTournamentController.TournamentScreen.Win:
                ShowCandyTournament_WinScreen();
                break;
        }
    }

    public void ShowCandyTournament_StartScreen() => QueueCandyScreen("CandyTournamentStartScreen");

    public void ShowCandyTournament_CloseScreen()
    {
        // Until the flag is set again, the entry that shows the candy list after a viewed reward
        // does not hold.
        Candy.isRewardpopupViewed = false;
        QueueCandyScreen("CandyTournamentClosedScreen");
    }

    public void ShowCandyTournament_WinScreen()
    {
        Candy.isRewardpopupViewed = false;
        QueueCandyScreen("CandyTournament_Winner");
    }

    private void QueueCandyScreen(string window)
    {
        // No candy window is queued while an episode is being unlocked.
        if (!EpisodeData._unlockEpisode) Queue(window, PopupPriority.Ghost);
    }

    // ---- Leagues ----

    public void LeagueEntryStartScreen(bool status)
    {
        // The button is switched on whatever status says, and on event levels too; only the window
        // is held back there.
        ShowLeagueButton(true);
        // Announced once; later starts of the game only count on.
        if (isEventLevel || !League.doShowEntryScreen) return;
        InputController.instance.DisableInputForDelay(1);
        League.DisplayEntryScreen(true);
    }

    public void LeagueEntryRewardScreen(bool status)
    {
        ShowLeagueButton(false);
        if (isEventLevel || Settings.GetInt(LeagueRewardKey) != 1) return;
        InputController.instance.DisableInputForDelay(1);
        League.DisplayEntryRewardScreen();
    }

    public void LeagueEntryCloseScreen(bool status)
    {
        ShowLeagueButton(false);
        if (isEventLevel) return;
        InputController.instance.DisableInputForDelay(1);
        League.DisplayEntryClosePopup();
    }

    private static void ShowLeagueButton(bool status)
    {
        // Without the map's screen there is no button to change. A tournament that is neither
        // Blast nor Star changes none either.
        if (EpisodeScreen.instance == null) return;
        if (LeagueManager.CurrentTournament == LeaderBoardTournaments.Blast) EpisodeScreen.instance.TournamentController_OnTournamentDataFetched(status);
        else if (LeagueManager.CurrentTournament == LeaderBoardTournaments.Star) EpisodeScreen.instance.StarTournamentController_OnTournamentDataFetched(status);
    }

    /// <summary>An offer opens by itself only so often; the player may always look at it.</summary>
    public void DisplayOfferPopup(string lastScreen, bool ignoreCount, bool isPopupClicked)
    {
        var offers = OfferController.Instance;
        // ignoreCount passes over all three conditions, availability included. Both limits are
        // exclusive: with a maximum of 3, the offer still opens at counts of 0, 1 and 2.
        if (!ignoreCount && !(offers.isOfferAvailable && offers.CurrentOfferShowCount < offers.MaxOfferPopupShowCount
            && offers.CurrentPurchaseCount < offers.MaxOfferPurchaseCount)) return;
        DisplayEpisodePopup = false;
        AddDetailsInPopupList(new PopupQueue("OfferScreen", true, PopupPriority.Sale, typeof(OfferScreen),
            [new(nameof(OfferScreen.lastScreen), lastScreen), new(nameof(OfferScreen.isPopupClicked), isPopupClicked)]));
    }
}
