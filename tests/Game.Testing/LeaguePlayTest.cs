using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// Base of tests that play for the leagues. Their tournaments come weekly: the one for blasts first, then the one for
/// stars.
/// </summary>
public abstract class LeaguePlayTest : WindowPlayTest
{
    /// <summary>By then the tournament for stars runs.</summary>
    protected const int StarDay = 4;

    protected const int Hour = 3600;

    /// <summary>The tournament for blasts begins.</summary>
    protected static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);

    protected SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    /// <summary>Ann, or who else has been named, stands on the map, and a tournament takes new players.</summary>
    /// <param name="days">How long the one for blasts has been running.</param>
    /// <param name="seen">Settings of the windows that she has seen before.</param>
    protected void OfferEntry(double days = 0, params string[] seen)
    {
        (HasEvents, Player) = (true, Player.Length > 0 ? Player : "Ann");
        Time.SetDevice(Monday.AddDays(days));
        OpenMap(60);
        foreach (var window in seen)
            Settings.SetInt(window, 2);
        Until(() => LeagueManager.Instance.Entry.IsOpen);
    }

    /// <summary>Closes what else the map has to tell, until this window comes.</summary>
    protected void WaitForWindow(string window)
    {
        for (var tries = 0; tries < 12 && Top != window; tries++)
        {
            TryWait(() => Top != ScreenNames.Map, 8);
            Stage.Run(1);
            if (Top != window && Top != ScreenNames.Map)
                ScreenStack.Instance.GoBack();
            Stage.Run(1);
        }

        Assert.Equal(window, Top);
    }

    /// <summary>The windows that come by themselves; each is closed after a while.</summary>
    protected List<string> Watch(float time, float look = 1)
    {
        List<string> seen = [];
        for (var end = Stage.RealTime + time; Stage.RealTime < end;)
        {
            Stage.Step();
            if (Top == ScreenNames.Map)
                continue;
            seen.Add(Top);
            var open = Window;
            Stage.Run(look);
            // A prize stays until its box is open.
            Until(() =>
            {
                var isOpen = open != null && open.ActiveInTree;
                if (isOpen && InputController.IsInputEnabled)
                    ScreenStack.Instance.GoBack();
                return !isOpen;
            });
        }

        return seen;
    }
}
