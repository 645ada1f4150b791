using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The event for wins in a row. One, three and five wins on new levels of the road bring a crown, which puts powers on
/// the board of the next one. A lost level takes it away. This file begins the event, goes on with it after a new start
/// of the game, and ends it.
/// </summary>
public sealed partial class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    /// <summary>
    /// Settings key: absent until the event's window has been open. 1 if it has been since the game was started,
    /// otherwise 0.
    /// </summary>
    private const string WindowKey = "TrophyTournamentPopup";

    /// <summary>Settings key: 1 once the player has been told what a lost level costs.</summary>
    internal const string LossExplainedKey = "TrophyLoassPopup";

    /// <summary>Settings key: the player has tapped the event's button, so it shows no mark for news.</summary>
    internal const string BadgeKey = "badge_trophy";

    /// <summary>Settings key: the Id of the event's row in the cloud.</summary>
    internal const string IdKey = "TrophyTournamentId";

    /// <summary>Settings key: 1 while the player takes part.</summary>
    private const string StartedKey = "TrophyTournamentStarted";

    /// <summary>
    /// Settings keys: the event's times, its end also by the trusted clock, which a player can't move.
    /// </summary>
    private const string StartKey = "TrophyTournamentStartTime",
        EndKey = "TrophyTournamentEndTime",
        TrustedEndKey = "TrophyEventCompleteUnbiased";

    /// <summary>
    /// The player takes part, and the clock runs. After a new start of the game it is false at first.
    /// </summary>
    public bool IsRunning { get; private set; }

    /// <summary>
    /// Tells whether the event has begun, or goes on after a new start of the game (true), or has ended (false).
    /// </summary>
    public static event Action<bool>? OnRunningChanged;

    public void AnnounceStart() => Listeners.Call(OnRunningChanged, true);

    public void AnnounceEnd() => Listeners.Call(OnRunningChanged, false);

    /// <summary>Players who have come far enough take part.</summary>
    public static bool IsUnlocked =>
        UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeTrophies;

    /// <summary>The event runs for this player.</summary>
    private static bool IsOpen => IsUnlocked && TrophyClock.Instance.RemainingTime > 0;

    /// <summary>The player can win crowns and lose them: the event runs, and there are new levels left.</summary>
    public static bool CanWinCrowns => IsOpen && !UserProfile.HasWonAll;

    // ---- Has the player heard of it? ----

    /// <summary>The event's window has told the player of it. Before that no level counts.</summary>
    internal static bool IsKnownToPlayer => Settings.Has(WindowKey);

    /// <summary>The event's window opens by itself, once after each start of the game.</summary>
    internal static bool IsWindowDue => Settings.GetInt(WindowKey) == 0;

    internal static void NoteWindowOpened() => Settings.SetInt(WindowKey, 1);

    /// <summary>The game has been started anew.</summary>
    internal static void OpenWindowAgain()
    {
        if (IsKnownToPlayer)
            Settings.SetInt(WindowKey, 0);
    }

    // ---- Beginning, going on, ending ----

    /// <summary>
    /// The player takes part in an event. Unlike <see cref="IsRunning"/>, this is stored: it is known at once after a
    /// new start of the game.
    /// </summary>
    internal static bool HasJoined => Settings.GetInt(StartedKey) != 0;

    /// <summary>
    /// The cloud has an event that runs now. The player takes part from now on, if they have come far enough.
    /// </summary>
    public void StartTrophyTournament(TrophyTournamentRow row)
    {
        if (!IsUnlocked)
            return;
        Forget();
        var end = DateText.Read(row.EndDate);
        var left = end - CloudSession.GetUtcNow();
        if (left <= TimeSpan.Zero)
            return;

        Settings.SetInt(StartedKey, 1);
        Settings.SetText(StartKey, row.StartDate);
        Settings.SetText(EndKey, DateText.WriteForTables(end));
        Settings.SetText(RewardKey, row.Rewards);
        EventEnd.Store(TrustedEndKey, left);

        Run(left);
        TrophyTournamentSearch.CountPlayer(row.Id);
        PlayerCounters.CountBegunEvent("Trophy_Tournament");
    }

    /// <summary>After a new start of the game, once it is known how far the player has come.</summary>
    public void ResumeTournament()
    {
        EndAbandonedStreak();
        if (!IsUnlocked || !Settings.Has(EndKey))
            return;
        var left = EventEnd.FindTimeLeft(TrustedEndKey, Settings.GetText(EndKey));
        if (left > TimeSpan.Zero)
            Run(left);
        else
            End();
    }

    /// <summary>The player takes no part any more, and nothing stays stored of the event.</summary>
    internal void Forget()
    {
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Trophy");
        IsRunning = IsStreakLost = false;
        ShownWins = 0;
        TrophyClock.Instance.StopTimer();
        Settings.SetInt(StartedKey, 0);
        Settings.Delete(StartKey, EndKey, TrustedEndKey, RewardKey, WindowKey, BadgeKey);
        WinStreak.Delete();
        TournamentManager.Instance.Deactivate(TournamentType.TrophyTournament);
    }

    private void Run(TimeSpan left)
    {
        ReadCrownRewards();
        IsRunning = true;
        TournamentManager.Instance.Activate(TournamentType.TrophyTournament);
        TrophyClock.Instance.StartTimer(left);
        AnnounceStart();
    }

    internal void End()
    {
        MapQueue.RemoveAll(static one => one.Name.StartsWith("Trophy", StringComparison.Ordinal));
        var stack = ScreenStack.Instance;
        if (stack != null && stack.PeekScreenName() == "TrophyTournament")
            stack.GoBack();
        Forget();
        AnnounceEnd();
    }

    // ---- The developer panel may move the end ----

    protected override void OnEnable() => EventSection.EndChanged += OnEndChanged;

    protected override void OnDisable() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table != TrophyTournamentSearch.Table || !IsRunning)
            return;
        var left = end - CloudSession.GetUtcNow();
        EventEnd.Store(TrustedEndKey, left);
        TrophyClock.Instance.StartTimer(left);
    }
}
