using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts down to the end of the event for wins in a row. Above 0, the event runs.</summary>
public sealed class TrophyClock : DeadlineClock<TrophyClock>
{
    /// <summary>Tells the time left, such as "25:13:07", once a second.</summary>
    public static event Action<string>? Ticked;

    protected override void OnEnable() => EventSection.EndChanged += OnEndChanged;

    protected override void OnDisable() => EventSection.EndChanged -= OnEndChanged;

    /// <summary>The developer panel has moved the end.</summary>
    private void OnEndChanged(string table, DateTime end)
    {
        if (table != TrophyTournamentSearch.Table || !TrophyTournamentManager.IsRunning)
            return;
        var left = end - Clock.UtcNow;
        StoredTrophyEvent.StoreTimeLeft(left);
        StartTimer(left);
    }

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Format(left));
        if (left <= TimeSpan.Zero)
            TrophyTournamentManager.Instance.End();
    }
}

/// <summary>A text that shows how long the event for wins in a row still runs.</summary>
public sealed class TrophyTimer : EventTimer
{
    protected override double SecondsLeft => TrophyClock.Instance.RemainingTime;

    protected override void Listen() => TrophyClock.Ticked += Show;

    protected override void StopListening() => TrophyClock.Ticked -= Show;
}
