using System.Globalization;

namespace Pelloria.Engine;

/// <summary>Values that are written in one word.</summary>
internal static class ValueSeries
{
    /// <summary>The values of "1..5" or "left,right".</summary>
    internal static string[] Read(string text)
    {
        const int mostValues = 10_000;
        var ends = text.Split("..", 2);
        var (from, to) = (0, 0);
        var isRange = ends.Length == 2 && int.TryParse(ends[0], out from) && int.TryParse(ends[1], out to);
        // A longer range is a slip, such as 1..100000 for 1..10: it would take ages, and stays a single word.
        if (!isRange || to - from >= mostValues)
            return text.Split(',', StringSplitOptions.TrimEntries);
        var count = Math.Max(to - from + 1, 0);
        return [.. Enumerable.Range(from, count).Select(i => i.ToString(CultureInfo.InvariantCulture))];
    }
}
