using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>
/// Clicks and drags that were asked for at the start of the program, for one that plays by itself. Places are written
/// like "100,200", or are names of objects.
/// </summary>
internal sealed class TimedTouches
{
    private readonly List<Touch> touches = [];

    /// <param name="Time">Seconds after the start.</param>
    /// <param name="To">The same place as the first for a click.</param>
    private readonly record struct Touch(float Time, string From, string To);

    internal void Add(float time, string from, string to) => touches.Add(new Touch(time, from, to));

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

            yield return from == to ? $"tap \"{FromAbove(from)}\"" : $"drag {FromAbove(from)} {FromAbove(to)}";
        }
    }

    /// <summary>
    /// Pictures of the window are counted from above, which a script writes as "100,-200". How high the window is by
    /// then, only the script knows.
    /// </summary>
    private static string FromAbove(string place)
    {
        var isPlace = place.Split(',') is [_, var y] && float.TryParse(y, CultureInfo.InvariantCulture, out _);
        return isPlace ? place.Replace(",", ",-") : place;
    }
}
