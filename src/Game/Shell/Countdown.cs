using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The time until a deadline. What is stored is the deadline; the clock is only looked at, once a second. So neither sleep, nor
/// a halted program, nor a clock that is set right can put it wrong.
/// </summary>
public static class Countdown
{
    /// <summary>
    /// Tells what is left in whole seconds, now and whenever that changes, until it is nothing. Ends with its owner; others can
    /// wait for it: <c>yield return Countdown.Run(this, () => end - Clock.TrustedUtc, left => ...)</c>.
    /// </summary>
    public static Routine Run(Component owner, Func<TimeSpan> left, Action<TimeSpan> tell) => owner.StartRoutine(Watch(left, tell));

    /// <summary>As hours, minutes and seconds. Hours go on above a day. A second that has begun is shown, as by <see cref="Run"/>.</summary>
    public static string Write(TimeSpan left)
    {
        left = TimeSpan.FromSeconds(Math.Ceiling(left.TotalSeconds));
        return string.Create(CultureInfo.InvariantCulture, $"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}");
    }

    private static IEnumerator<Wait> Watch(Func<TimeSpan> left, Action<TimeSpan> tell)
    {
        while (true)
        {
            var now = Math.Max(left().TotalSeconds, 0);
            var shown = Math.Ceiling(now);
            tell(TimeSpan.FromSeconds(shown));
            if (now <= 0) yield break;
            // Real time: it goes on while the game sleeps, and the first frame afterwards looks at once.
            var next = Stage.Current.RealTime + now - (shown - 1);
            while (Stage.Current.RealTime < next) yield return Wait.Frame;
        }
    }
}
