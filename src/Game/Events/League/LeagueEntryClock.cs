using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts down to the end of a tournament that the player can get into. The way in closes earlier, by
/// <see cref="LeagueManager.MinimumEntryTime"/>.
/// </summary>
public sealed class LeagueEntryClock : DeadlineClock<LeagueEntryClock>
{
    /// <summary>Once a second: the time to get in, in writing.</summary>
    public static event Action<string>? Ticked;

    internal double SecondsToGetIn => ToGetIn(RemainingTime);

    protected override DateTime Now => Clock.Utc;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventSection.EndChanged += OnEndChanged;
    }

    protected override void OnDestroy() => EventSection.EndChanged -= OnEndChanged;

    /// <summary>The developer panel has moved the end of an event.</summary>
    private void OnEndChanged(string table, DateTime end)
    {
        if (table == CloudGateway.LeagueTable && LeagueManager.Instance.IsEntryOpen)
            MoveEnd(end - Clock.Utc);
    }

    public void StartTimer() => StartCountdown();

    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Write(TimeSpan.FromSeconds(ToGetIn(left.TotalSeconds))));
        if (left.TotalSeconds <= LeagueManager.MinimumEntryTime)
            StopInviting();
    }

    /// <summary>
    /// It is too late to get in: the map neither shows the tournament nor opens the windows that lead to it.
    /// </summary>
    private static void StopInviting()
    {
        MapController.ForgetEntries(static one =>
            one.Name == "League_Intro" || one.Name.StartsWith("League_Entry_", StringComparison.Ordinal)
        );
        if (LeagueManager.Instance.IsEntryOpen && MapScreen.Instance != null)
            MapScreen.Instance.HideLeagues();
    }

    private static double ToGetIn(double left) => Math.Max(left - LeagueManager.MinimumEntryTime, 0);
}

/// <summary>Shows the time that is left to get into the tournament, on its button on the map.</summary>
public sealed class LeagueEntryTimer : EventTimer
{
    protected override double SecondsLeft => LeagueEntryClock.Instance.SecondsToGetIn;

    protected override void Listen(bool listens)
    {
        if (listens)
            LeagueEntryClock.Ticked += Show;
        else
            LeagueEntryClock.Ticked -= Show;
    }
}
