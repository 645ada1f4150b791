using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the player's lives, five at most. A level takes one as it starts; every half hour one comes back, also while
/// the game is closed.
/// </summary>
public sealed class LifeController : Component
{
    public const int MaxLivesCount = LifeStock.Most;

    /// <summary>Seconds after the start of the game in which pauses are ignored.</summary>
    private const float StartTime = 2;

    private static LifeController? registered;

    private readonly LifeStock stock = new();
    private readonly LifeRefill refill;

    public LifeController() => refill = new LifeRefill(this, stock);

    public int LivesCount => stock.Count;

    /// <summary>Seconds until a life comes back; the whole half hour while the count is full.</summary>
    public int SecondsToNextLife => stock.SecondsToNext;

    /// <summary>The game has been running for <see cref="StartTime"/>.</summary>
    private bool hasGameStarted;

    private bool isInBackground;

    /// <summary>Raised every second with the time to the next life, such as "12:34".</summary>
    public static event Action<string>? OnLifeTimerUpdated;

    /// <summary>Raised with the number of lives, and whether the count is full.</summary>
    public static event Action<int, bool>? OnLifeCountUpdated;

    public static LifeController? Instance
    {
        get
        {
            if (registered == null)
                registered = Stage.Current.FindFirst<LifeController>();
            return registered;
        }
    }

    /// <summary>The level being played has cost a life, and no endless lives have given it back since.</summary>
    internal bool HasCostLife { get; private set; }

    // ---- Life cycle ----

    protected override void OnCreate()
    {
        if (registered != null && registered != this)
        {
            Destroy(Object);
            return;
        }

        registered = this;
        Object.OutlivesScenes = true;
    }

    protected override void OnStart()
    {
        ReadStored();
        CallLater(nameof(MarkGameStarted), StartTime);
    }

    /// <summary>
    /// Reads the lives of the player, as the game starts and when somebody else begins to play on this device.
    /// </summary>
    internal void ReadStored()
    {
        // With a full count no life is due, whatever time has passed.
        if (stock.IsFull)
            stock.FillAndRestart();
        else
            refill.GiveDueLives();
        refill.Run();
        NotifyLifeCount();
    }

    private void MarkGameStarted() => hasGameStarted = true;

    protected override void OnPause(bool paused)
    {
        if (!hasGameStarted || isInBackground == paused)
            return;
        isInBackground = paused;
        if (paused)
        {
            InfiniteLives.NoteClock();
            return;
        }

        refill.GiveDueLives();
        NotifyLifeCount();
        refill.Run();
    }

    // ---- What others ask for ----

    /// <summary>A level can be begun. Those who make levels always can.</summary>
    internal bool HasLife => GameEditor.IsMakingLevels || LivesCount > 0;

    /// <summary>
    /// Takes a life as a level starts. While lives are endless, or for people who make levels, nothing is taken.
    /// </summary>
    /// <returns>Whether the level can start: false if no life is left.</returns>
    public bool TakeLife()
    {
        HasCostLife = false;
        if (GameEditor.IsMakingLevels)
            return true;
        if (LivesCount < 1)
            return false;
        // The half hour begins now. A countdown from before may still run, if endless lives have filled up the count.
        if (stock.IsFull)
            stock.FillAndRestart();

        var areLivesEndless = GetInfiniteLivesTimeLeft() > 0;
        HasCostLife = !areLivesEndless;
        if (HasCostLife)
            stock.Take();
        refill.Run();
        NotifyLifeCount();
        return true;
    }

    /// <summary>Gives back the life of a level that has not been played after all.</summary>
    internal void GiveBack()
    {
        if (HasCostLife)
            AddLives(1);
        HasCostLife = false;
    }

    public void AddLives(int count)
    {
        stock.Add(count);
        NotifyLifeCount();
    }

    public void RefillForInfiniteLives()
    {
        stock.Fill();
        HasCostLife = false;
        NotifyLifeCount();
    }

    public void NotifyLifeCount() => Listeners.Call(OnLifeCountUpdated, LivesCount, stock.IsFull);

    /// <summary>
    /// For how many seconds lives are still endless; -1 if they are not. If that time is over, this also notes it in
    /// the settings.
    /// </summary>
    public float GetInfiniteLivesTimeLeft() => InfiniteLives.EndIfOver();

    /// <summary>Tells listeners how long the next life takes to come back.</summary>
    internal void NotifyTimeLeft() => Listeners.Call(OnLifeTimerUpdated, Written(SecondsToNextLife));

    /// <summary>Minutes and seconds, such as "12:34".</summary>
    public static string Written(int seconds) =>
        string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00}:{seconds % 60:00}");
}
