using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts down to the end of a tournament that the player can get into. In its last hours only those get in who had
/// enough points before.
/// </summary>
public sealed class LeagueEntryClock : DeadlineClock<LeagueEntryClock>
{
    /// <summary>Once a second: the time to get in, in writing.</summary>
    public static event Action<string>? Ticked;

    /// <summary>0 once it is too late.</summary>
    internal double SecondsToQualify => SecondsToQualifyOf(RemainingTime);

    /// <summary>It is too late to get in, though the tournament may still run.</summary>
    internal bool IsTimeOver => SecondsToQualify <= 0;

    protected override DateTime Now => Clock.UtcNow;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventSection.EndChanged += OnEndChanged;
    }

    protected override void OnDestroy() => EventSection.EndChanged -= OnEndChanged;

    /// <summary>The developer panel has moved the end of an event.</summary>
    private void OnEndChanged(string table, DateTime end)
    {
        if (table == TournamentTables.Leagues && LeagueManager.Instance.Entry.IsOpen)
            MoveEnd(end - Clock.UtcNow);
    }

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Format(TimeSpan.FromSeconds(SecondsToQualifyOf(left.TotalSeconds))));
        if (left <= EventTime.MinTimeLeft)
            StopInviting();
    }

    /// <summary>
    /// It is too late to get in: the map neither shows the tournament nor opens the windows that lead to it. Called
    /// again each second, for one of them may have been queued since.
    /// </summary>
    private static void StopInviting()
    {
        MapQueue.RemoveAll(static one =>
            one.Name == "League_Intro" || one.Name.StartsWith("League_Entry_", StringComparison.Ordinal)
        );
        if (LeagueManager.Instance.Entry.IsTooLate)
            LeagueButtons.RefreshOnMap();
    }

    /// <param name="secondsLeft">Until the tournament ends.</param>
    private static double SecondsToQualifyOf(double secondsLeft) =>
        Math.Max(secondsLeft - EventTime.MinTimeLeft.TotalSeconds, 0);
}

/// <summary>Shows the time that is left to get into the tournament, on its button on the map.</summary>
public sealed class LeagueEntryTimer : EventTimer
{
    protected override double SecondsLeft => LeagueEntryClock.Instance.SecondsToQualify;

    protected override void Listen() => LeagueEntryClock.Ticked += Show;

    protected override void StopListening() => LeagueEntryClock.Ticked -= Show;
}
