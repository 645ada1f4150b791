using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's lives. Starting a level takes one; they come back one by one, also while the game is closed. The stored
/// stamp is the start of the running refill period.
/// </summary>
public sealed class LifeController : Component
{
    internal const string CountKey = "livesCount";
    internal const string StampKey = "lastLifeRefilledTime";
    private const string NoStamp = "0";

    private static LifeController? _instance;

    public int livesCount = 5;
    public int maxLivesCount = 5;
    public int refillDurationSeconds = 1800;

    /// <summary>Seconds until the next life.</summary>
    public int RefillTime = 1800;

    /// <summary>Pauses count only after the first two seconds.</summary>
    public bool isGameStart;

    /// <summary>The map asks: the next update reads the count from the store.</summary>
    public bool isFromEpisodeEnable;

    /// <summary>A pause was handled and its end is awaited.</summary>
    public bool PauseCalled;

    /// <summary>Countdown text, minutes and seconds.</summary>
    public static event Action<string>? OnLifeTimerUpdateEvent;

    /// <summary>The count, and whether it is full.</summary>
    public static event Action<int, bool>? OnLifeCountUpdatedEvent;

    public static LifeController? instance
    {
        get
        {
            if (_instance == null) _instance = Stage.Current.FindFirst<LifeController>();
            return _instance;
        }
    }

    /// <summary>The level being played has cost a life, and no endless lives have given it back since.</summary>
    internal bool HasCostLife { get; private set; }

    private bool IsFull => livesCount >= maxLivesCount;

    // ---- Life cycle ----

    protected override void OnCreate()
    {
        if (_instance != null && _instance != this)
        {
            Destroy(Object);
            return;
        }

        _instance = this;
        RefillTime = refillDurationSeconds;
        Object.OutlivesScenes = true;
    }

    protected override void OnStart()
    {
        ReadStored();
        CallLater(nameof(StartGame), 2);
    }

    /// <summary>Goes on with what is stored of whoever plays.</summary>
    internal void ReadStored()
    {
        livesCount = StoredCount;
        if (livesCount == maxLivesCount)
        {
            StoreLivesData();
        }
        else
        {
            CalculateLifeTimersData();
            RunTimer();
        }

        UpdateLivesData();
    }

    private void StartGame() => isGameStart = true;

    protected override void OnPause(bool paused)
    {
        if (!isGameStart || PauseCalled == paused) return;
        PauseCalled = paused;
        CallFromPause(paused);
    }

    private void CallFromPause(bool IsPaused)
    {
        if (IsPaused)
        {
            if (Settings.GetText(InfiniteLives.State) == InfiniteLives.Started)
                UnixTime.Store(InfiniteLives.Pause, GetCurrentTimeStamp() - InfiniteLives.Tolerance);
            StoreCount();
            return;
        }

        CalculateLifeTimersData();
        UpdateLivesData();
        RunTimer();
    }

    // ---- What others ask for ----

    /// <summary>A level can be begun. Those who make levels always can.</summary>
    internal bool HasLife => GameEditor.withCreator || livesCount > 0;

    /// <summary>Takes a life for a level; none while lives are endless, nor from those who make levels. False if there is none left.</summary>
    public bool ReduceLife(int count)
    {
        HasCostLife = false;
        if (GameEditor.withCreator) return true;
        if (livesCount < 1) return false;
        if (livesCount == maxLivesCount)
        {
            // Endless lives fill up without ending the countdown that was running.
            RefillTime = refillDurationSeconds;
            StoreLivesData();
        }

        HasCostLife = CheckForInfiniteEnergyTimer() <= 0;
        if (HasCostLife) livesCount--;
        RunTimer();
        UpdateLivesData();
        StoreCount();
        return true;
    }

    /// <summary>The level has not been played after all.</summary>
    internal void GiveBack()
    {
        if (HasCostLife) OnLifeRefilled(1);
        HasCostLife = false;
    }

    public void OnLifeRefilled(int count, bool isAutoRefilled = false)
    {
        var filled = livesCount + count >= maxLivesCount;
        if (!IsFull) livesCount = Math.Min(livesCount + count, maxLivesCount);
        if (filled) RefillTime = refillDurationSeconds;

        UpdateLivesData();
        StoreCount();
    }

    public void RefillLifeOnInfiniteEnergy()
    {
        livesCount = maxLivesCount;
        HasCostLife = false;
        Listeners.Call(OnLifeCountUpdatedEvent, livesCount, true);
        StoreCount();
    }

    public void UpdateLivesData()
    {
        if (OnLifeCountUpdatedEvent is null) return;
        if (isFromEpisodeEnable)
        {
            isFromEpisodeEnable = false;
            livesCount = Settings.GetInt(CountKey, livesCount);
        }

        Listeners.Call(OnLifeCountUpdatedEvent, livesCount, IsFull);
    }

    /// <summary>Seconds of endless lives left; -1 if they are not.</summary>
    public float CheckForInfiniteEnergyTimer()
    {
        if (Settings.GetText(InfiniteLives.State) != InfiniteLives.Started) return -1;
        var now = GetCurrentTimeStamp();
        var end = UnixTime.Stored(InfiniteLives.End);
        if (now >= UnixTime.Stored(InfiniteLives.Pause) && end >= now) return end - now;
        Settings.SetText(InfiniteLives.State, InfiniteLives.Ended);
        return -1;
    }

    public long GetCurrentTimeStamp() => UnixTime.Now;

    // ---- The refill ----

    private Routine? timer;

    private void RunTimer()
    {
        if (!IsFull && timer is not { IsRunning: true }) timer = StartRoutine(StartLifeTimer());
    }

    /// <summary>Gives life after life until there are enough.</summary>
    private IEnumerator<Wait> StartLifeTimer()
    {
        while (!IsFull)
        {
            yield return Countdown.Run(this, () => IsFull ? TimeSpan.Zero : UntilNextLife, left =>
            {
                RefillTime = (int)left.TotalSeconds;
                // A countdown that has only just begun is no news.
                if (RefillTime < refillDurationSeconds) UpdateTimer();
            });
            if (!IsFull) CalculateLifeTimersData();
        }

        RefillTime = refillDurationSeconds;
        UpdateLivesData();
    }

    private void UpdateTimer()
    {
        if (!IsFull) Listeners.Call(OnLifeTimerUpdateEvent, Written(RefillTime));
    }

    /// <summary>Minutes and seconds.</summary>
    public static string Written(int seconds) => string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00}:{seconds % 60:00}");

    private TimeSpan UntilNextLife => ReadStamp().AddSeconds(refillDurationSeconds) - Clock.Utc;

    /// <summary>Gives the lives that have come back since the stamp, and sets the countdown to what is left.</summary>
    private void CalculateLifeTimersData()
    {
        var stored = StoredCount;
        var stamp = ReadStamp();
        var periods = (int)Math.Min((Clock.Utc - stamp).TotalSeconds / refillDurationSeconds, maxLivesCount);
        if (periods >= maxLivesCount - stored)
        {
            livesCount = maxLivesCount;
            RefillTime = refillDurationSeconds;
            StoreLivesData();
            UpdateLivesData();
            return;
        }

        livesCount = Math.Max(stored + periods, 0);
        // The stamp moves on by what was given, or the next look would give the same lives again.
        if (periods > 0) StoreStamp(stamp.AddSeconds((double)periods * refillDurationSeconds));
        RefillTime = (int)Math.Ceiling(UntilNextLife.TotalSeconds);
        if (periods == 0) return;
        UpdateLivesData();
        StoreCount();
    }

    // ---- The store ----

    private int StoredCount => Settings.GetInt(CountKey, maxLivesCount);

    private void StoreCount() => Settings.SetInt(CountKey, livesCount);

    private void StoreLivesData()
    {
        StoreCount();
        StoreStamp(Clock.Utc);
    }

    /// <summary>In UTC: where summer time is the usual one, local times of one hour a year are read an hour off.</summary>
    private static void StoreStamp(DateTime time) =>
        Settings.SetText(StampKey, time.ToBinary().ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// In UTC. A stamp that cannot be read is as good as none: a time long past. One in the future comes from a clock that was
    /// ahead and has been set right: the period begins now.
    /// </summary>
    private static DateTime ReadStamp()
    {
        DateTime stamp;
        try
        {
            stamp = DateTime.FromBinary(Settings.GetText(StampKey, NoStamp).TryParseLong(0)).ToUniversalTime();
        }
        catch (ArgumentException)
        {
            return DateTime.MinValue;
        }

        if (stamp <= Clock.Utc) return stamp;
        StoreStamp(Clock.Utc);
        return Clock.Utc;
    }
}
