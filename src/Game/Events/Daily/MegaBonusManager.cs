using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// When today's card is due, and how far the player is with the bonus for coming back over many days. Both go by the device's
/// clock.
/// </summary>
public sealed class MegaBonusManager : Singleton<MegaBonusManager>
{
    /// <summary>Settings keys: when the last card was due, and when the player began.</summary>
    internal const string StampKey = "DailyBonusTimeStamp", LaunchKey = "MegaBonusLaunchTimeStamp";

    private const string CompletedKey = "CompletedBonus", CardKey = "DailyCardDue";
    private const long Day = 86400;
    private const float FocusDelay = 1;

    /// <summary>Seconds between two cards: a little less than a day, as nobody comes at the same time every evening.</summary>
    public long DailyCardInterval = 72_000;

    /// <summary>The days that bring a bonus, rising.</summary>
    public List<int> MegaBonusDays = [3, 7, 14, 28];

    public static event Action<bool>? OnDailyCardDue;

    /// <summary>Today's card waits for the player, until one has been turned.</summary>
    public bool IsDailyCardWaiting
    {
        get => Settings.GetInt(CardKey) == 1;
        private set => Settings.SetInt(CardKey, value ? 1 : 0);
    }

    internal void NoteCardTurned() => IsDailyCardWaiting = false;

    private bool IsNextCardDue => GetCurrentTimestamp() >= UnixTime.Stored(StampKey) + DailyCardInterval;

    /// <summary>Whoever opens the calendar now gets something: a bonus or a card.</summary>
    internal bool HasGift => IsMegaBonusWaiting || IsDailyCardWaiting || IsNextCardDue;

    /// <summary>The map has shown it, and does not open it again by itself before the next start.</summary>
    internal bool IsCardSeen => seenCard == UnixTime.Stored(StampKey);

    private long seenCard;

    internal void NoteCardSeen() => seenCard = UnixTime.Stored(StampKey);

    /// <summary>Whole days since the first start.</summary>
    public int CurrentDay => (int)((GetCurrentTimestamp() - UnixTime.Stored(LaunchKey)) / Day);

    /// <summary>The first bonus that has been reached and not been claimed; 0 for none.</summary>
    public int DueBonusDay => MegaBonusDays.Find(day => day > Settings.GetInt(CompletedKey) && day <= CurrentDay);

    public bool IsMegaBonusWaiting => DueBonusDay > 0;

    public static long GetCurrentTimestamp() => UnixTime.Now;

    /// <summary>The bonus of so many days has been claimed: the next one may come.</summary>
    public static void Complete(int days) => Settings.SetInt(CompletedKey, days);

    protected override void OnCreate()
    {
        base.OnCreate();
        CorrectStamp(StampKey);
        CorrectStamp(LaunchKey);
    }

    protected override void OnEnable() => AnnounceDueCard();

    protected override void OnPause(bool paused)
    {
        if (!paused) CallLater(nameof(AnnounceDueCard), FocusDelay);
    }

    public void AnnounceDueCard()
    {
        CorrectStamp(LaunchKey);
        CorrectStamp(StampKey);
        if (!IsNextCardDue) return;
        IsDailyCardWaiting = true;
        UnixTime.Store(StampKey, GetCurrentTimestamp());
        Listeners.Call(OnDailyCardDue, true);
    }

    /// <summary>The next bonus that has not been reached; 0 after the last one.</summary>
    internal int NextBonusDay => MegaBonusDays.Find(day => day > Math.Max(Settings.GetInt(CompletedKey), CurrentDay));

    /// <summary>Seconds until the next bonus; 0 after the last one.</summary>
    public float SecondsToNextBonus() => NextBonusDay is > 0 and var next
        ? UnixTime.Stored(LaunchKey) + next * Day - GetCurrentTimestamp()
        : 0;

    /// <summary>A time that was never set, or lies ahead because the clock has been set back, begins now.</summary>
    private static void CorrectStamp(string key)
    {
        if (UnixTime.Stored(key) is > 0 and var stamp && stamp <= GetCurrentTimestamp()) return;
        UnixTime.Store(key, GetCurrentTimestamp());
    }
}

/// <summary>Counts down to the next bonus: in days, and on the last two in hours, minutes and seconds. Its parent is shown with it.</summary>
public sealed class MegaBonusTimer : Component
{
    private const int ShownInDays = 2;

    public TextView? TimerText;

    private Routine? countdown;

    protected override void OnEnable() => StartTimer();

    public void StartTimer()
    {
        StopRoutine(countdown);
        var end = Clock.Utc.AddSeconds(MegaBonusManager.Instance.SecondsToNextBonus());
        if (TimerText != null) countdown = Countdown.Run(this, () => end - Clock.Utc, Show);
    }

    private void Show(TimeSpan left)
    {
        if (TimerText == null) return;
        if (TimerText.Object.Parent != null) TimerText.Object.Parent.SetActive(left > TimeSpan.Zero);
        if (left.Days >= ShownInDays) TimerText.SetFormattedTextById("txt_days", new TextPlaceholder("###", Math.Round(left.TotalDays, MidpointRounding.ToEven).ToString(System.Globalization.CultureInfo.InvariantCulture)));
        else TimerText.Text = Countdown.Write(left);
    }
}

/// <summary>The mark on the map's calendar: something waits behind it.</summary>
public sealed class MegaBonusMark : Component
{
    private const float LookPause = 5;

    protected override void OnEnable()
    {
        ScreenStack.OnScreenChanged += OnScreenChanged;
        StartRoutine(Watch());
    }

    protected override void OnDisable() => ScreenStack.OnScreenChanged -= OnScreenChanged;

    private void OnScreenChanged(bool isSpawned, string name) => Refresh();

    /// <summary>A new day may begin while the player looks at the map.</summary>
    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            Refresh();
            yield return Wait.Seconds(LookPause);
        }
    }

    private void Refresh() => Object.Require<ImageView>().Enabled = MegaBonusManager.Instance.HasGift;
}
