using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How many lives the player has, and how long the next one takes to come back. The settings keep the count.
/// <see cref="LifeRefillStart"/> keeps since when the player waits for the next life.
/// </summary>
internal sealed class LifeStock
{
    internal const string CountKey = "livesCount";

    internal const int MaxLives = 5;

    /// <summary>A life comes back after this time.</summary>
    internal const int RefillSeconds = 1800;

    internal int Count
    {
        get => Settings.GetInt(CountKey, MaxLives);
        private set => Settings.SetInt(CountKey, value);
    }

    internal bool IsFull => Count >= MaxLives;

    // ---- The time to the next life ----

    /// <summary>
    /// Seconds until a life comes back, as labels show them. The whole wait while the count is full.
    /// </summary>
    internal int SecondsToNext { get; private set; } = RefillSeconds;

    /// <summary>The exact time until a life comes back, by the clock.</summary>
    internal static TimeSpan UntilNext => LifeRefillStart.ReadAndCorrect().AddSeconds(RefillSeconds) - Clock.UtcNow;

    /// <summary>To be called every second of the countdown.</summary>
    internal void SetTimeLeft(TimeSpan left) => SecondsToNext = (int)left.TotalSeconds;

    internal void ResetTimeLeft() => SecondsToNext = RefillSeconds;

    // ---- The count ----

    internal void Take() => Count--;

    internal void Add(int count)
    {
        if (!IsFull)
            Count = Math.Min(Count + count, MaxLives);
        if (IsFull)
            ResetTimeLeft();
    }

    /// <summary>Makes the count full, and lets the wait begin anew.</summary>
    internal void FillAndRestart()
    {
        Count = MaxLives;
        RestartCountdown();
    }

    /// <summary>Nobody waits for a life yet: the wait begins now.</summary>
    internal void RestartCountdown()
    {
        ResetTimeLeft();
        LifeRefillStart.Store(Clock.UtcNow);
    }

    /// <summary>Makes the count full. A countdown that is running ends within a second.</summary>
    internal void Fill() => Count = MaxLives;

    /// <summary>Gives the lives that have come back since the stamp, and sets the countdown to what is left.</summary>
    /// <returns>Whether lives have come back, or the count is full.</returns>
    internal bool AddRefilled()
    {
        var stamp = LifeRefillStart.ReadAndCorrect();
        var secondsWaited = (Clock.UtcNow - stamp).TotalSeconds;
        var refilled = (int)Math.Min(secondsWaited / RefillSeconds, MaxLives);
        // Also if it was full before. Nobody waits for a life then, so the stamp may move on to this moment.
        var isFullNow = Count + refilled >= MaxLives;
        if (isFullNow)
        {
            FillAndRestart();
            return true;
        }

        Count = Math.Max(Count + refilled, 0);
        // The stamp moves on by what was given, or the next look would give the same lives again.
        if (refilled > 0)
            LifeRefillStart.Store(stamp.AddSeconds((double)refilled * RefillSeconds));
        SecondsToNext = (int)Math.Ceiling(UntilNext.TotalSeconds);
        return refilled > 0;
    }
}
