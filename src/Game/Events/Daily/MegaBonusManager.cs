using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows when the card of the day is due, and how far the player is with the bonus for many days: some days after the
/// first start each bring one. Both go by the device's clock.
/// </summary>
public sealed class MegaBonusManager : Singleton<MegaBonusManager>
{
    /// <summary>Settings key: when the last card was due.</summary>
    internal const string StampKey = "DailyBonusTimeStamp";

    /// <summary>Settings key: when the player started the game for the first time.</summary>
    internal const string LaunchKey = "MegaBonusLaunchTimeStamp";

    /// <summary>Settings key: the day whose bonus was claimed last.</summary>
    private const string CompletedKey = "CompletedBonus";

    /// <summary>Settings key: 1 while a card waits.</summary>
    private const string CardKey = "DailyCardDue";

    private const long SecondsOfDay = 86400;

    /// <summary>Seconds between the player's return to the game and the look for a new card.</summary>
    private const float FocusDelay = 1;

    /// <summary>
    /// Seconds between two cards: a little less than a day, as nobody comes at the same time every evening.
    /// </summary>
    public long DailyCardInterval = 72_000;

    /// <summary>The days that bring a bonus, rising.</summary>
    public List<int> MegaBonusDays = [3, 7, 14, 28];

    /// <summary>A new card is due. The value is always true.</summary>
    public static event Action<bool>? OnDailyCardDue;

    /// <summary>Today's card waits for the player, until one has been turned.</summary>
    public bool IsDailyCardWaiting
    {
        get => Settings.GetInt(CardKey) == 1;
        private set => Settings.SetInt(CardKey, value ? 1 : 0);
    }

    /// <summary>The player has had today's card.</summary>
    internal void NoteCardTurned() => IsDailyCardWaiting = false;

    private bool IsNextCardDue => GetCurrentTimestamp() >= UnixTime.Stored(StampKey) + DailyCardInterval;

    /// <summary>Whoever opens the calendar now gets something: a bonus or a card.</summary>
    internal bool HasGift => IsMegaBonusWaiting || IsDailyCardWaiting || IsNextCardDue;

    /// <summary>
    /// The player has seen today's cards since the game was started, even if they have not turned one. The map does not
    /// open them again by itself.
    /// </summary>
    internal bool IsCardSeen => seenCard == UnixTime.Stored(StampKey);

    /// <summary>When the card was due that the player has seen last.</summary>
    private long seenCard;

    internal void NoteCardSeen() => seenCard = UnixTime.Stored(StampKey);

    /// <summary>Whole days since the first start.</summary>
    public int CurrentDay => (int)((GetCurrentTimestamp() - UnixTime.Stored(LaunchKey)) / SecondsOfDay);

    /// <summary>The day of the first bonus that has been reached and not been claimed; 0 for none.</summary>
    public int DueBonusDay => MegaBonusDays.Find(day => day > Settings.GetInt(CompletedKey) && day <= CurrentDay);

    public bool IsMegaBonusWaiting => DueBonusDay > 0;

    public static long GetCurrentTimestamp() => UnixTime.Now;

    /// <summary>The bonus of this day has been claimed.</summary>
    public static void Complete(int day) => Settings.SetInt(CompletedKey, day);

    protected override void OnCreate()
    {
        base.OnCreate();
        CorrectStamp(StampKey);
        CorrectStamp(LaunchKey);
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
        CorrectStamp(LaunchKey);
        CorrectStamp(StampKey);
        if (!IsNextCardDue)
            return;
        IsDailyCardWaiting = true;
        UnixTime.Store(StampKey, GetCurrentTimestamp());
        Listeners.Call(OnDailyCardDue, true);
    }

    /// <summary>The day of the next bonus that has not been reached; 0 after the last one.</summary>
    internal int NextBonusDay => MegaBonusDays.Find(day => day > Math.Max(Settings.GetInt(CompletedKey), CurrentDay));

    /// <summary>Seconds until the next bonus; 0 after the last one.</summary>
    public float SecondsToNextBonus()
    {
        var day = NextBonusDay;
        return day == 0 ? 0 : UnixTime.Stored(LaunchKey) + day * SecondsOfDay - GetCurrentTimestamp();
    }

    /// <summary>
    /// Sets a stored time to now if it was never set, or lies ahead because the clock has been set back.
    /// </summary>
    private static void CorrectStamp(string key)
    {
        if (UnixTime.Stored(key) is > 0 and var stamp && stamp <= GetCurrentTimestamp())
            return;
        UnixTime.Store(key, GetCurrentTimestamp());
    }
}
