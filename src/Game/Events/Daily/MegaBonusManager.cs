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
    public long DailyBonusDuration = 72_000;

    /// <summary>The days that bring a bonus, rising.</summary>
    public List<int> megaBonusDays = [3, 7, 14, 28];

    public static event Action<bool>? DailybonusActivated;

    public static MegaBonusManager instance => Instance;

    /// <summary>Today's card waits for the player, until one has been turned.</summary>
    public bool ShowDailyBonus
    {
        get => Settings.GetInt(CardKey) == 1;
        set => Settings.SetInt(CardKey, value ? 1 : 0);
    }

    private bool IsNextCardDue => GetCurrentTimeStamp() >= UnixTime.Stored(StampKey) + DailyBonusDuration;

    /// <summary>Whoever opens the calendar now gets something: a bonus or a card.</summary>
    internal bool HasGift => ShowMegaBonus || ShowDailyBonus || IsNextCardDue;

    /// <summary>The map has shown it, and does not open it again by itself before the next start.</summary>
    internal bool IsCardSeen => seenCard == UnixTime.Stored(StampKey);

    private long seenCard;

    internal void NoteCardSeen() => seenCard = UnixTime.Stored(StampKey);

    /// <summary>Whole days since the first start.</summary>
    public int CurrentDay => (int)((GetCurrentTimeStamp() - UnixTime.Stored(LaunchKey)) / Day);

    /// <summary>The first bonus that has been reached and not been claimed; 0 for none.</summary>
    public int CurrentMegaBonus => megaBonusDays.Find(day => day > Settings.GetInt(CompletedKey) && day <= CurrentDay);

    public bool ShowMegaBonus => CurrentMegaBonus > 0;

    public static long GetCurrentTimeStamp() => UnixTime.Now;

    /// <summary>The bonus of so many days has been claimed: the next one may come.</summary>
    public static void Complete(int days) => Settings.SetInt(CompletedKey, days);

    protected override void OnCreate()
    {
        base.OnCreate();
        CorrectStamp(StampKey);
        CorrectStamp(LaunchKey);
    }

    protected override void OnEnable() => CheckForMegaBonus();

    protected override void OnPause(bool paused)
    {
        if (!paused) CallLater(nameof(CheckForMegaBonus), FocusDelay);
    }

    public void CheckForMegaBonus()
    {
        CorrectStamp(LaunchKey);
        CorrectStamp(StampKey);
        if (!IsNextCardDue) return;
        ShowDailyBonus = true;
        UnixTime.Store(StampKey, GetCurrentTimeStamp());
        Listeners.Call(DailybonusActivated, true);
    }

    /// <summary>The next bonus that has not been reached; 0 after the last one.</summary>
    internal int NextMegaBonus => megaBonusDays.Find(day => day > Math.Max(Settings.GetInt(CompletedKey), CurrentDay));

    /// <summary>Seconds until the next bonus; 0 after the last one.</summary>
    public float TimeDiffernce() => NextMegaBonus is > 0 and var next
        ? UnixTime.Stored(LaunchKey) + next * Day - GetCurrentTimeStamp()
        : 0;

    /// <summary>A time that was never set, or lies ahead because the clock has been set back, begins now.</summary>
    private static void CorrectStamp(string key)
    {
        if (UnixTime.Stored(key) is > 0 and var stamp && stamp <= GetCurrentTimeStamp()) return;
        UnixTime.Store(key, GetCurrentTimeStamp());
    }
}

/// <summary>Counts down to the next bonus: in days, and on the last two in hours, minutes and seconds. Its parent is shown with it.</summary>
public sealed class MegaBonusTimer : Component
{
    private const int ShownInDays = 2;

    public TextView? txt;

    private Routine? countdown;

    protected override void OnEnable() => CallStartTimer();

    public void CallStartTimer()
    {
        StopRoutine(countdown);
        var end = Clock.Utc.AddSeconds(MegaBonusManager.Instance.TimeDiffernce());
        if (txt != null) countdown = Countdown.Run(this, () => end - Clock.Utc, Show);
    }

    private void Show(TimeSpan left)
    {
        if (txt == null) return;
        if (txt.Object.Parent != null) txt.Object.Parent.SetActive(left > TimeSpan.Zero);
        if (left.Days >= ShownInDays) txt.setFormattedTextWithID("txt_days", new TextFormation("###", Math.Round(left.TotalDays, MidpointRounding.ToEven).ToString(System.Globalization.CultureInfo.InvariantCulture)));
        else txt.Text = Countdown.Write(left);
    }
}

/// <summary>The mark on the map's calendar: something waits behind it.</summary>
public sealed class MegaBonusMark : Component
{
    private const float LookPause = 5;

    protected override void OnEnable()
    {
        StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdated;
        StartRoutine(Watch());
    }

    protected override void OnDisable() => StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdated;

    private void OnScreenStatusUpdated(bool isSpawned, string name) => Refresh();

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
