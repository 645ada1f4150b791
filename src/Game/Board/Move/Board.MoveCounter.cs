using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the moves down; the last one decides the level. Things that come every so many moves ask here whether they
/// are due.
/// </summary>
public partial class Board
{
    /// <summary>
    /// Moves of this level so far. Those that were won at the wheel make the level longer, and are no moves taken back.
    /// </summary>
    internal int MovesMade => LevelScreen.Instance!.TotalMoves + movesOfWheel - LevelScreen.Instance!.MovesLeft;

    public void UseMove()
    {
        var screen = LevelScreen.Instance!;
        // The move that wins stays on the counter.
        if (!IsWon || screen.MovesLeft > 1)
            screen.UseMove();
    }

    private IEnumerator<Wait> CountMove()
    {
        var screen = LevelScreen.Instance!;
        // Against the clock there are no moves.
        if (screen.TotalMoves == -1)
            yield break;
        UseMove();
        if (screen.MovesLeft >= 1)
            yield break;

        // What is still on its way may meet the last objective or bring moves.
        if (Goals.IsOpen(Objective.BossHealth))
            yield return Wait.Seconds(2);
        yield return StartRoutine(PendingFlights.WaitUntilLanded());
        if (Goals.AreObjectivesMet())
            DeclareWin(lockOrientation: false);
        else if (screen.MovesLeft < 1)
            Outcome.Lose();
    }

    /// <summary>
    /// Whether something that comes every so many moves comes with this one. An interval of 0 is due only at move 0.
    /// </summary>
    internal static bool IsDue(int interval, int move) => (interval == 0 ? move : move % interval) == 0;

    /// <summary>The next interval of a list such as "3/5"; 0 if there is none.</summary>
    internal static int FirstInterval(string intervals) => intervals.Split('/')[0].ToIntOrDefault(0);

    /// <summary>The list without the interval that was used. The last one stays, for all that comes later.</summary>
    internal static string WithoutFirstInterval(string intervals)
    {
        var end = intervals.IndexOf('/', StringComparison.Ordinal);
        return end < 0 ? intervals : intervals[(end + 1)..];
    }
}
