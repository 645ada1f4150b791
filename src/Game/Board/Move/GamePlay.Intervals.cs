namespace Pelloria.Game;

/// <summary>What comes every so many moves. Several intervals joined by "/" are used up from the front.</summary>
public partial class GamePlay
{
    /// <summary>Whether something that comes every so many moves comes now. An interval of 0 is due only at 0.</summary>
    internal static bool IsDue(int interval, int move) => (interval == 0 ? move : move % interval) == 0;

    internal static int FirstInterval(string intervals) => intervals.Split('/')[0].TryParseInt(0);

    internal static string WithoutFirstInterval(string intervals)
    {
        var end = intervals.IndexOf('/', StringComparison.Ordinal);
        return end < 0 ? intervals : intervals[(end + 1)..];
    }
}
