using Pelloria.Engine;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Base of tests of the daily gifts: every day the player turns a card, and some days bring a bonus as well, which a
/// calendar shows.
/// </summary>
public abstract class DailyGiftTest : WindowPlayTest
{
    protected const int Hour = 3600,
        Day = 24 * Hour;

    protected static MegaBonusManager Bonus => MegaBonusManager.Instance;

    /// <summary>Brings the first bonus.</summary>
    protected static int FirstBonusDay => Bonus.BoxDays[0];

    protected SteppedClock DeviceClock => (SteppedClock)Stage.DeviceClock;

    /// <summary>Sets the player's first day: bonuses are counted from there.</summary>
    protected static void BeginCalendar(double secondsAgo) =>
        UnixTime.Store(MegaBonusManager.LaunchKey, UnixTime.Now - (int)secondsAgo);

    /// <summary>Turns the second of the three cards in the open window, and closes it.</summary>
    protected void TurnCard()
    {
        Tap("Card-2");
        Stage.Run(3);
        Tap("btn-close");
    }

    protected void OpenCalendar(float wait = 1)
    {
        ScreenStack.Instance.OpenScreen(nameof(MegaBonus));
        Stage.Run(wait);
    }
}
