namespace Pelloria.Game;

/// <summary>
/// Says whether something is due that comes every so many moves. A level can write several intervals, such as "3/5":
/// then the thing comes with move 3, and after that with the moves 5, 10, 15 and so on.
/// </summary>
internal static class MoveIntervals
{
    /// <summary>Whether something comes with this move. With an interval of 0 it only comes with move 0.</summary>
    internal static bool IsDue(int interval, int move) => interval == 0 ? move == 0 : move % interval == 0;

    /// <summary>The next interval of a list such as "3/5"; 0 if there is none.</summary>
    internal static int First(string intervals) => intervals.Split('/')[0].ToIntOrDefault(0);

    /// <summary>The list without the interval that was used. The last one stays, for all that comes later.</summary>
    internal static string WithoutFirst(string intervals)
    {
        var end = intervals.IndexOf('/', StringComparison.Ordinal);
        return end < 0 ? intervals : intervals[(end + 1)..];
    }
}
