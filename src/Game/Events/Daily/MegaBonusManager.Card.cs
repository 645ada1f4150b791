using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows when the card of the day is due. It then waits for the player until they have turned one.</summary>
public sealed partial class MegaBonusManager
{
    /// <summary>Settings key: when the last card was due.</summary>
    internal const string StampKey = "DailyBonusTimeStamp";

    /// <summary>Settings key: 1 while a card waits.</summary>
    private const string CardKey = "DailyCardDue";

    /// <summary>Seconds between the player's return to the game and the look for a new card.</summary>
    private const float FocusDelay = 1;

    /// <summary>
    /// Seconds between two cards: a little less than a day, as nobody comes at the same time every evening.
    /// </summary>
    public long DailyCardInterval = 72_000;

    /// <summary>
    /// The time at which the card was due that the player has seen last, as <see cref="StampKey"/> had it.
    /// </summary>
    private long seenCardStamp;

    /// <summary>A new card is due.</summary>
    public static event Action? OnDailyCardDue;

    /// <summary>Today's card waits for the player, until one has been turned.</summary>
    public bool IsDailyCardWaiting
    {
        get => Settings.GetInt(CardKey) == 1;
        private set => Settings.SetInt(CardKey, value ? 1 : 0);
    }

    /// <summary>
    /// The player has seen today's cards since the game was started, even if they have not turned one. The map does not
    /// open them again by itself.
    /// </summary>
    internal bool IsCardSeen => seenCardStamp == UnixTime.Stored(StampKey);

    private bool IsNextCardDue => UnixTime.Now >= UnixTime.Stored(StampKey) + DailyCardInterval;

    internal void NoteCardSeen() => seenCardStamp = UnixTime.Stored(StampKey);

    /// <summary>The player has had today's card.</summary>
    internal void NoteCardTurned() => IsDailyCardWaiting = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        CorrectStoredTimes();
    }

    protected override void OnEnable() => AnnounceDueCard();

    protected override void OnPause(bool paused)
    {
        if (!paused)
            CallLater(nameof(AnnounceDueCard), FocusDelay);
    }

    /// <summary>
    /// If the time for a new card has come, it waits for the player from now on, and the map and the menu hear of it.
    /// </summary>
    public void AnnounceDueCard()
    {
        CorrectStoredTimes();
        if (!IsNextCardDue)
            return;
        IsDailyCardWaiting = true;
        UnixTime.Store(StampKey, UnixTime.Now);
        Listeners.Call(OnDailyCardDue);
    }
}
