using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the leagues still have to tell, and the windows that tell it. When it is due on the map stands in <see cref="MapController"/>.</summary>
public sealed partial class LeagueManager
{
    private const float InputPause = 1;

    /// <summary>The time to get in is over, and the player is to hear of it. It holds until the window opens: the queue may be emptied before.</summary>
    public bool ShouldShowEntryCloseScreen { get; private set; }

    public LeagueListNews ListNews { get; } = new();

    /// <summary>A tournament can be entered, and the player has not been told.</summary>
    public bool ShouldShowEntryScreen => IsEntryOpen && !Settings.Has(SeenKey) && !HasEarnedPlace(MinimumEntryScore) && !IsTooLate;

    /// <summary>The player has a place, perhaps in one that is over by now, but not the gift for getting in.</summary>
    public bool ShouldShowEntryRewardScreen => OwesEntryGift && (Running is { IsRunning: true } or { IsOver: true });

    internal static bool OwesEntryGift => Settings.GetInt(EntryRewardKey) == 1;

    /// <summary>The prize lies open.</summary>
    public bool IsPrizeOpen => Running is { } tournament && ScreenStack.Instance.IsScreenOpen(tournament.Windows.Prize);

    /// <summary>The first time, the leagues are explained before.</summary>
    /// <param name="isNext">It follows that explanation, before any other news.</param>
    public void QueueEntryScreen(bool shouldQueue, bool isNext = false)
    {
        if (Settings.GetInt(IntroKey) != 2)
        {
            Settings.SetInt(IntroKey, 1);
            if (shouldQueue) Queue("League_Intro");
            return;
        }

        if (shouldQueue && CurrentTournament != LeagueTournamentType.None) Queue($"League_Entry_{CurrentTournament}", isNext: isNext);
    }

    public void QueueEntryRewardScreen()
    {
        if (Settings.GetInt(EntryRewardKey) == 2) return;
        if (CurrentTournament != LeagueTournamentType.None) Queue("League_EntryRewards");
    }

    public void QueueEntryCloseScreen()
    {
        if (CurrentTournament != LeagueTournamentType.None) Queue($"League_Over_{CurrentTournament}");
    }

    /// <summary>The list opens by itself where that was asked for. Whoever has not been greeted yet is greeted first.</summary>
    public void QueueWaitingList()
    {
        var map = MapController.Instance;
        if (!ListNews.IsDueAtOnce || map == null) return;
        if (Running is { ShouldShowStartScreen: true }) map.QueueLeagueStart();
        else map.QueueLeagueList(false);
    }

    /// <summary>What follows the list after the end: the prize, or the news that there is none.</summary>
    public void QueueResult(ISlotTournament tournament)
    {
        if (tournament.ShouldShowRewardScreen) Queue(tournament.Windows.Prize, isNext: true);
        else if (tournament.ShouldShowCloseScreen) Queue(tournament.Windows.End, isNext: true);
    }

    /// <summary>The news about the player's league.</summary>
    public void QueueLeagueChange()
    {
        InputController.Instance.DisableInputFor(InputPause);
        Queue("League_Upgrade", isNext: true);
    }

    /// <summary>The same window welcomes those who are new to the leagues.</summary>
    public void QueueWelcome()
    {
        InputController.Instance.DisableInputFor(InputPause);
        Settings.SetInt(WelcomeKey, 1);
        Queue("League_Upgrade", PopupPriority.RuntimeCondition);
    }

    /// <summary>The leagues are explained at once.</summary>
    /// <param name="hidesTimer">Without the time that is left.</param>
    public void ShowIntroduction(bool hidesTimer)
    {
        InputController.Instance.DisableInputFor(InputPause);
        LeagueIntro.Open(hidesTimer);
    }

    /// <summary>The player chooses a name, before the list that may wait already shows them without one.</summary>
    public void QueueNameEntry() => Queue("StarTournamentSetName", isNext: true);

    private static void Queue(string window, PopupPriority priority = PopupPriority.League, bool isNext = false) =>
        MapController.Enqueue(new MapQueueEntry(window, true, priority), isNext);
}
