using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the leagues still have to tell, and the windows that tell it. When it is due on the map stands in <see cref="EpisodeScreenManager"/>.</summary>
public sealed partial class LeagueManager
{
    private const float InputPause = 1;

    /// <summary>The time to get in is over, and the player is to hear of it. It holds until the window opens: the queue may be emptied before.</summary>
    public bool doShowEntryCloseScreen;

    /// <summary>The list is to open by itself: as soon as it comes, or after a level, once one has been played.</summary>
    public bool doShowLeaderboardScreen, doShowLeaderboardScreenAfterLevel, didPlayedLevel;

    /// <summary>A tournament can be entered, and the player has not been told.</summary>
    public bool doShowEntryScreen => DoEntryCountStarted && !Settings.Has(SeenKey) && !HasEarnedPlace(MinScoreForEntry) && !IsTooLate;

    /// <summary>The player has a place, perhaps in one that is over by now, but not the gift for getting in.</summary>
    public bool doShowEntryRewardScreen => OwesEntryGift && (Running is { isTournamentStarted: true } or { isTournamentCompleted: true });

    internal static bool OwesEntryGift => Settings.GetInt(EntryRewardKey) == 1;

    /// <summary>The prize lies open.</summary>
    public bool DoShowedLeagueWinnerPopup => Running is { } tournament && StackManager.instance.isScreenAvailable(tournament.Windows.Prize);

    /// <summary>The first time, the leagues are explained before.</summary>
    /// <param name="isNext">It follows that explanation, before any other news.</param>
    public void DisplayEntryScreen(bool shouldCallPopUp, bool isNext = false)
    {
        if (Settings.GetInt(IntroKey) != 2)
        {
            Settings.SetInt(IntroKey, 1);
            if (shouldCallPopUp) Queue("League_Intro");
            return;
        }

        if (shouldCallPopUp && CurrentTournament != LeaderBoardTournaments.None) Queue($"League_Entry_{CurrentTournament}", isNext: isNext);
    }

    public void DisplayEntryRewardScreen()
    {
        if (Settings.GetInt(EntryRewardKey) == 2) return;
        if (CurrentTournament != LeaderBoardTournaments.None) Queue("League_EntryRewards");
    }

    public void DisplayEntryClosePopup()
    {
        if (CurrentTournament != LeaderBoardTournaments.None) Queue($"League_Over_{CurrentTournament}");
    }

    /// <summary>The list opens by itself where that was asked for. Whoever has not been greeted yet is greeted first.</summary>
    public void DisplayWaitingList()
    {
        var map = EpisodeScreenManager.instance;
        if (!doShowLeaderboardScreen || map == null) return;
        if (Running is { doShowStartScreen: true }) map.ShowLeaderbaordTournament_StartScreen();
        else map.ShowTournametLeaderboard_RankingScreen(false);
    }

    /// <summary>What follows the list after the end: the prize, or the news that there is none.</summary>
    public void DisplayResult(ISlotTournament tournament)
    {
        if (tournament.doShowRewardScreen) Queue(tournament.Windows.Prize, isNext: true);
        else if (tournament.doShowCloseScreen) Queue(tournament.Windows.End, isNext: true);
    }

    /// <summary>The news about the player's league.</summary>
    public void DisplayLeagueStatusChangeScreen()
    {
        InputController.instance.DisableInputForDelay(InputPause);
        Queue("League_Upgrade", isNext: true);
    }

    /// <summary>The same window welcomes those who are new to the leagues.</summary>
    public void DisplayFirstlaunchLeagueEntry()
    {
        InputController.instance.DisableInputForDelay(InputPause);
        Settings.SetInt(WelcomeKey, 1);
        Queue("League_Upgrade", PopupPriority.RuntimeCondition);
    }

    /// <summary>The leagues are explained at once.</summary>
    /// <param name="DoShowTimer">Without the time that is left.</param>
    public void DisplayLeagueInfoPopup(bool DoShowTimer)
    {
        InputController.instance.DisableInputForDelay(InputPause);
        var window = StackManager.instance.SpawnUIScreen("League_Intro");
        if (window != null && window.Get<League_Intro>() is { } intro) intro.isIntroPopup = DoShowTimer;
    }

    /// <summary>The player chooses a name, before the list that may wait already shows them without one.</summary>
    public void DisplayNameEntry() => Queue("StarTournamentSetName", isNext: true);

    private static void Queue(string window, PopupPriority priority = PopupPriority.League, bool isNext = false) =>
        EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(window, true, priority), isNext);
}
