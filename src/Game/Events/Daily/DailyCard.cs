using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows when the card of the day is due, by the device's clock. It then waits for the player until they have turned
/// one. <see cref="DailyRewards"/> is the window for that.
/// </summary>
public sealed class DailyCard : Singleton<DailyCard>
{
    /// <summary>
    /// Settings key: when the game found the last card due, which may be days after it was. Before the first card: when
    /// the game was first started.
    /// </summary>
    internal const string StampKey = "DailyBonusTimeStamp";

    /// <summary>Settings key: 1 while a card waits.</summary>
    private const string WaitingKey = "DailyCardDue";

    /// <summary>
    /// Seconds between two cards: 20 hours. After a whole day, a player who comes a little earlier than the day before
    /// would find none. The texts txrDRTomorrow1 and txrDRTomorrow2 say "tomorrow", and others speak of the
    /// card of the day.
    /// </summary>
    internal const long Interval = 72_000;

    /// <summary>Seconds between the player's return to the game and the look for a new card.</summary>
    private const float FocusDelay = 1;

    /// <summary>A new card is due.</summary>
    public static event Action? OnDue;

    /// <summary>Today's card waits for the player, until one has been turned.</summary>
    public bool IsWaiting
    {
        get => Settings.GetInt(WaitingKey) == 1;
        private set => Settings.SetInt(WaitingKey, value ? 1 : 0);
    }

    /// <summary>The player has had today's card.</summary>
    internal void MarkTurned() => IsWaiting = false;

    // ---- Whether the player has seen it ----

    /// <summary>What <see cref="StampKey"/> had when the player last saw the cards.</summary>
    private long seenStamp;

    /// <summary>
    /// The player has seen today's cards since the game was started, even if they have not turned one. The map does not
    /// open them again by itself.
    /// </summary>
    internal bool IsSeen => seenStamp == UnixTime.Load(StampKey);

    internal void MarkSeen() => seenStamp = UnixTime.Load(StampKey);

    // ---- The next one ----

    internal static bool IsNextDue => UnixTime.Now >= UnixTime.Load(StampKey) + Interval;

    protected override void OnEnable() => AnnounceIfDue();

    protected override void OnPause(bool paused)
    {
        if (!paused)
            CallLater(nameof(AnnounceIfDue), FocusDelay);
    }

    /// <summary>
    /// If the time for a new card has come, it waits for the player from now on, and the map and the menu hear of it.
    /// </summary>
    public void AnnounceIfDue()
    {
        CorrectStoredTimes();
        if (!IsNextDue)
            return;
        IsWaiting = true;
        UnixTime.Store(StampKey, UnixTime.Now);
        Listeners.Call(OnDue);
    }

    /// <summary>
    /// If the device's clock has been set back, both would be due too late: the card, and the boxes of the calendar.
    /// </summary>
    private static void CorrectStoredTimes()
    {
        UnixTime.CorrectStored(StampKey);
        MegaBonusManager.CorrectLaunchTime();
    }
}
