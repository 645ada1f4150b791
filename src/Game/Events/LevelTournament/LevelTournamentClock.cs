using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts down to the end of the tournament over five or ten levels.</summary>
public sealed class LevelTournamentClock : DeadlineClock<LevelTournamentClock>
{
    /// <summary>Tells the time left, such as "25:13:07", once a second.</summary>
    public static event Action<string>? Ticked;

    protected override void OnEnable() => EventSection.EndChanged += OnEndChanged;

    protected override void OnDisable() => EventSection.EndChanged -= OnEndChanged;

    /// <summary>The developer panel has moved the end.</summary>
    private void OnEndChanged(string table, DateTime end)
    {
        if (table != LevelTournamentSearch.Table || !TimedEvents.Instance.IsLevelTournamentRunning())
            return;
        var left = end - Clock.UtcNow;
        LevelTournamentEnd.StoreTimeLeft(left);
        StartTimer(left);
    }

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Format(left));
        if (left <= TimeSpan.Zero)
            LevelTournamentTimeUp.EndOrAnnounce();
    }
}
