using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the player's lives. A level takes one as it starts; one after the other comes back, also while the game is
/// closed.
/// </summary>
public sealed class LifeController : Component
{
    public const int MaxLivesCount = LifeStock.MaxLives;

    /// <summary>Seconds after the start in which pauses are ignored: the lives have only just been counted.</summary>
    private const float StartTime = 2;

    private static LifeController? registered;

    private readonly LifeStock stock = new();
    private readonly LifeRefill refill;

    /// <summary>The game has been running for <see cref="StartTime"/>.</summary>
    private bool hasGameStarted;

    private bool isInBackground;

    /// <summary>
    /// Raised every second while the count is not full, with the time to the next life, such as "12:34".
    /// </summary>
    public static event Action<string>? OnLifeTimerUpdated;

    /// <summary>Raised with the number of lives, and whether the count is full.</summary>
    public static event Action<int, bool>? OnLifeCountUpdated;

    public LifeController() => refill = new LifeRefill(this, stock);

    public static LifeController? Instance
    {
        get
        {
            if (registered == null)
                registered = Stage.Current.FindFirst<LifeController>();
            return registered;
        }
    }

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

    // ---- The count ----

    public int LivesCount => stock.Count;

    /// <summary>A level can be begun. Those who make levels always can.</summary>
    internal bool HasLife => GameEditor.IsMakingLevels || LivesCount > 0;

    /// <summary>Seconds until a life comes back; the whole wait while the count is full.</summary>
    public int SecondsToNextLife => stock.SecondsToNext;

    /// <summary>The same for players to read, such as "12:34".</summary>
    public string TimeToNextLife =>
        string.Create(CultureInfo.InvariantCulture, $"{SecondsToNextLife / 60:00}:{SecondsToNextLife % 60:00}");

    public void NotifyLifeCount() => Listeners.Call(OnLifeCountUpdated, LivesCount, stock.IsFull);

    internal void NotifyTimeLeft() => Listeners.Call(OnLifeTimerUpdated, TimeToNextLife);

    // ---- Lives that a level takes ----

    /// <summary>The level being played has cost a life, and the player has not got it back since.</summary>
    internal bool HasCostLife { get; private set; }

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
        // The wait begins now. A countdown from before may still run, if endless lives have filled up the count.
        if (stock.IsFull)
            stock.RestartCountdown();

        var areLivesEndless = InfiniteLives.CheckTimeLeft() > 0;
        HasCostLife = !areLivesEndless;
        if (HasCostLife)
            stock.Take();
        refill.Run();
        NotifyLifeCount();
        return true;
    }

    /// <summary>Gives back the life of a level that has not been played after all.</summary>
    internal void ReturnLife()
    {
        if (HasCostLife)
            AddLives(1);
        HasCostLife = false;
    }

    // ---- Lives that the player gets ----

    public void AddLives(int count)
    {
        stock.Add(count);
        NotifyLifeCount();
    }

    /// <summary>
    /// Lives are endless from now on: the count is full then, and the level being played costs nothing.
    /// </summary>
    public void RefillForInfiniteLives()
    {
        stock.Fill();
        HasCostLife = false;
        NotifyLifeCount();
    }

    // ---- Lives that have come back while nobody counted ----

    protected override void OnStart()
    {
        RefillLives();
        CallLater(nameof(MarkGameStarted), StartTime);
    }

    private void MarkGameStarted() => hasGameStarted = true;

    protected override void OnPause(bool paused)
    {
        if (!hasGameStarted || isInBackground == paused)
            return;
        isInBackground = paused;
        if (paused)
            InfiniteLives.RecordClock();
        else
            RefillLives();
    }

    /// <summary>Gives the lives that are due by the clock. Also called when somebody else begins to play.</summary>
    internal void RefillLives()
    {
        refill.GiveDueLives();
        refill.Run();
        NotifyLifeCount();
    }
}
