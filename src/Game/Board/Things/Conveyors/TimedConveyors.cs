using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets <see cref="Conveyors"/> run by the clock: in some levels their lanes move after every so many seconds of play.
/// A run that is due while the player cannot swap is left out.
/// </summary>
public sealed class TimedConveyors : BoardThing
{
    private int secondsOfPlay;

    internal void CountSecond() => secondsOfPlay++;

    /// <summary>Called after each second in which the player may swap. Rows move before columns.</summary>
    internal IEnumerator<Wait> RunScheduledLanes()
    {
        var hasRun = false;
        foreach (var lanes in (List<Lane>[])[Board.Conveyors.Rows, Board.Conveyors.Columns])
        {
            var due = lanes.FindAll(lane => MoveIntervals.IsDue(lane.Interval, secondsOfPlay));
            if (due.Count == 0)
                continue;
            yield return StartRoutine(Board.Conveyors.MoveByOneCell(due));
            hasRun = true;
        }

        if (!hasRun || Board.IsEndOfMoveRunning || !IsUndecided)
            yield break;
        // The run has taken the input from the player.
        InputController.Instance.EnableInput();
        // Also finds out whether there is still a move.
        HintFinder.ResumeHints();
    }
}
