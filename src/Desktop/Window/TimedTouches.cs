using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>
/// Clicks and drags that were asked for at the start of the program, for one that plays by itself. Places are written
/// like "100,200", or are names of objects.
/// </summary>
internal sealed class TimedTouches
{
    private const float MaxPixel = 100_000;

    private readonly List<Touch> touches = [];

    /// <param name="Time">Seconds after the start.</param>
    /// <param name="From">The name of an object, or a place as input scripts write it.</param>
    /// <param name="To">The same place as the first for a click.</param>
    private readonly record struct Touch(float Time, string From, string To);

    /// <summary>Reads "100,200@2.5", or "btn-play@2.5" for an object of the scene. Without a time it is 0.</summary>
    internal void AddClick(string option, string value)
    {
        var (written, time) = SplitOffTime(option, value);
        var target = written.Split(',') switch
        {
            [var name] => name,
            [var x, var y] => FromAbove(option, x, y),
            _ => throw new FormatException($"{option} cannot be \"{value}\""),
        };
        touches.Add(new Touch(time, target, target));
    }

    /// <summary>Reads "100,200,300,200@2.5".</summary>
    internal void AddDrag(string option, string value)
    {
        var (places, time) = SplitOffTime(option, value);
        if (places.Split(',') is not [var fromX, var fromY, var toX, var toY])
            throw new FormatException($"{option} cannot be \"{value}\"");
        touches.Add(new Touch(time, FromAbove(option, fromX, fromY), FromAbove(option, toX, toY)));
    }

    private static (string Places, float Time) SplitOffTime(string option, string value)
    {
        var at = value.LastIndexOf('@');
        return at < 0 ? (value, 0) : (value[..at], OptionValue.ParseNumber(option, value[(at + 1)..], 0, 1e6f));
    }

    /// <summary>Commands of an input script, in the order of the times.</summary>
    internal IEnumerable<string> ToCommands()
    {
        var now = 0f;
        foreach (var (time, from, to) in touches.OrderBy(touch => touch.Time))
        {
            if (time > now)
            {
                yield return string.Create(CultureInfo.InvariantCulture, $"wait {time - now}");
                now = time;
            }

            yield return from == to ? $"tap \"{from}\"" : $"drag {from} {to}";
        }
    }

    /// <summary>
    /// Pictures of the window are counted from above, which a script writes as "100,-200". How high the window is by
    /// then, only the script knows.
    /// </summary>
    private static string FromAbove(string option, string x, string y)
    {
        // A drag may lead out of the window on the left.
        var across = OptionValue.ParseNumber(option, x, -MaxPixel, MaxPixel);
        var down = OptionValue.ParseNumber(option, y, 0, MaxPixel);
        return string.Create(CultureInfo.InvariantCulture, $"{across},-{down}");
    }
}
