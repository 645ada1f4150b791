using Pelloria.Engine;

namespace Pelloria.Game.Tests.Events;

/// <summary>Base of tests that play for the leagues. Their tournaments come weekly: the one for blasts first, then the one for stars.</summary>
public abstract class LeaguePlayTest : Level.Windows.WindowPlayTest
{
    /// <summary>By then the tournament for stars runs.</summary>
    protected const int StarDay = 4;

    protected const int Hour = 3600;

    /// <summary>The tournament for blasts begins.</summary>
    private static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);

    protected SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    /// <summary>Ann stands on the map, and a tournament takes new players.</summary>
    /// <param name="days">So long has the one for blasts been running.</param>
    /// <param name="seen">Settings of the windows that she has seen before.</param>
    protected void AskIn(double days = 0, params string[] seen)
    {
        (HasEvents, Player) = (true, "Ann");
        Time.SetDevice(Monday.AddDays(days));
        OpenMap(60);
        foreach (var window in seen) Settings.SetInt(window, 2);
        Until(() => LeagueManager.Instance.DoEntryCountStarted);
    }
}
