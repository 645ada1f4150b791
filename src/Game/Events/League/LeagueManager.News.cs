using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which windows of the leagues the player still has to see, and puts them into the map's queue, which opens one
/// after the other. When the map looks for them stands in MapController.LeagueNews.
/// </summary>
public sealed partial class LeagueManager
{
    /// <summary>Settings keys of <see cref="Introduction"/> and <see cref="Welcome"/>.</summary>
    public const string IntroKey = "League_FirstlaunchIntro",
        WelcomeKey = "League_FirstlaunchEntry";

    /// <summary>Seconds without taps, until the map has opened the next window.</summary>
    private const float InputPause = 1;

    /// <summary>The window that explains the leagues, before the player's first tournament.</summary>
    internal static OneTimeWindow Introduction { get; } = new(IntroKey);

    /// <summary>The window that welcomes the player to the leagues, once they have got into a tournament.</summary>
    internal static OneTimeWindow Welcome { get; } = new(WelcomeKey);

    /// <summary>Whether the list of players still has to open by itself.</summary>
    public LeagueListNews ListNews { get; } = new();

    /// <summary>The window with the prize is open.</summary>
    public bool IsPrizeOpen => Running is { } tournament && ScreenStack.Instance.IsScreenOpen(tournament.Windows.Prize);

    // ---- Getting in ----

    /// <summary>
    /// If the player has not been told yet what leagues are, the window that explains them leads on to the invitation
    /// to the tournament.
    /// </summary>
    internal static void AnnounceIntroduction()
    {
        if (!Introduction.IsSeen)
            Introduction.Announce();
    }

    /// <summary>
    /// Invites the player to the tournament. The first time, a window explains the leagues before, and calls this again
    /// when it closes.
    /// </summary>
    /// <param name="isNext">The invitation comes before any other news.</param>
    public void QueueEntryScreen(bool isNext = false)
    {
        if (!Introduction.IsSeen)
        {
            Introduction.Announce();
            Queue("League_Intro");
        }
        else if (CurrentTournament != LeagueTournamentType.None)
            Queue($"League_Entry_{CurrentTournament}", isNext: isNext);
    }

    public void QueueEntryRewardScreen()
    {
        if (!LeagueEntryRewards.IsPaid && CurrentTournament != LeagueTournamentType.None)
            Queue("League_EntryRewards");
    }

    public void QueueEntryCloseScreen()
    {
        if (CurrentTournament != LeagueTournamentType.None)
            Queue($"League_Over_{CurrentTournament}");
    }

    // ---- The list, and the end ----

    /// <summary>
    /// Opens the list if it is due. Whoever has not been greeted in the tournament yet is greeted first.
    /// </summary>
    public void QueueWaitingList()
    {
        var map = MapController.Instance;
        if (!ListNews.IsDueAtOnce || map == null)
            return;
        if (Running is { ShouldShowStartScreen: true })
            map.QueueLeagueStart();
        else if (Internet.IsReachable)
            map.QueueLeagueList();
    }

    /// <summary>
    /// Opens the prize, or the news that there is none. The list with the last places leads here when it closes.
    /// </summary>
    public void QueueResult(ISlotTournament tournament)
    {
        if (tournament.ShouldShowRewardScreen)
            Queue(tournament.Windows.Prize, isNext: true);
        else if (tournament.ShouldShowCloseScreen)
            Queue(tournament.Windows.End, isNext: true);
    }

    /// <summary>Tells the player whether they have risen or fallen.</summary>
    public void QueueLeagueChange()
    {
        InputController.Instance.DisableInputFor(InputPause);
        Queue("League_Upgrade", isNext: true);
    }

    // ---- For new players ----

    /// <summary>
    /// Welcomes a player who is new to the leagues, in the window that will later tell of their rise and fall.
    /// </summary>
    public void QueueWelcome()
    {
        InputController.Instance.DisableInputFor(InputPause);
        Welcome.Announce();
        Queue("League_Upgrade", PopupPriority.RuntimeCondition);
    }

    /// <summary>Explains the leagues at once, without the map's queue.</summary>
    /// <param name="hidesTimer">Leaves out the time until the tournament ends.</param>
    public void ShowIntroduction(bool hidesTimer)
    {
        InputController.Instance.DisableInputFor(InputPause);
        LeagueIntro.Open(hidesTimer);
    }

    /// <summary>
    /// Lets the player choose a name. This comes before a list that may wait already, which would show them without
    /// one.
    /// </summary>
    public void QueueNameEntry() => Queue("StarTournamentSetName", isNext: true);

    private static void Queue(string window, PopupPriority priority = PopupPriority.League, bool isNext = false) =>
        MapController.Enqueue(new MapQueueEntry(window, true, priority), isNext);
}
