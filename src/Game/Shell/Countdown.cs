using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts down the time until a deadline. Only the deadline is stored, and what is left is asked anew each second:
/// neither a sleeping computer, nor a halted program, nor a clock that is set right can put it wrong.
/// </summary>
public static class Countdown
{
    /// <summary>
    /// Tells what is left in whole seconds, now and whenever that changes, until it is nothing. Ends with its owner;
    /// others can wait for it: <c>yield return Countdown.Run(this, () => end - Clock.TrustedUtcNow, left => ...)</c>.
    /// </summary>
    public static Routine Run(Component owner, Func<TimeSpan> left, Action<TimeSpan> onTick) =>
        owner.StartRoutine(Watch(left, onTick));

    /// <summary>
    /// Writes 26 hours as 26:00:00. A second that has begun counts as a whole one, as for <see cref="Run"/>.
    /// </summary>
    public static string Format(TimeSpan left)
    {
        left = TimeSpan.FromSeconds(Math.Ceiling(left.TotalSeconds));
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}"
        );
    }

    private static IEnumerator<Wait> Watch(Func<TimeSpan> left, Action<TimeSpan> tell)
    {
        while (true)
        {
            // With 9.3 seconds left 10 are shown, and 9 after another 0.3 seconds.
            var exact = Math.Max(left().TotalSeconds, 0);
            var shown = Math.Ceiling(exact);
            tell(TimeSpan.FromSeconds(shown));
            if (exact <= 0)
                yield break;

            // Real time: it goes on while the game sleeps, and the first frame afterwards looks at once.
            var untilNextSecond = exact - (shown - 1);
            var nextChange = Stage.Current.RealTime + untilNextSecond;
            while (Stage.Current.RealTime < nextChange)
                yield return Wait.Frame;
        }
    }
}
