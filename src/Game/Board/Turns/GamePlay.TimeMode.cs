using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Levels against the clock, and conveyors that run by seconds.</summary>
public partial class GamePlay
{
    private const int BySeconds = 1;

    public void startTimer()
    {
        if (mode != TimeMode && MovingMode != BySeconds) return;
        StopRoutine(nameof(Timer));
        StartRoutine(nameof(Timer));
    }

    public void stopTimer() => StopRoutine(nameof(Timer));

    /// <summary>One second. Each starts the next one by name, so that stopping the name ends it.</summary>
    private IEnumerator<Wait> Timer()
    {
        yield return Wait.Seconds(1);
        if (mode == TimeMode)
        {
            timeCounter--;
            GamePlayUI.instance!.updateMovesCountText(timeCounter, false);
            if (timeCounter == 0)
            {
                yield return StartRoutine(EndByTime());
                yield break;
            }
        }

        if (MovingMode == BySeconds)
        {
            moveTimeCounter++;
            if (InputController.canInput) yield return StartRoutine(MoveConveyorsByTime());
        }

        StartRoutine(nameof(Timer));
    }

    private IEnumerator<Wait> EndByTime()
    {
        if (!AreObjectivesMet())
        {
            gameOver = true;
            yield break;
        }

        CloseBoardForWin(lockOrientation: true);
        yield return StartRoutine(CloseIfWon());
    }

    private IEnumerator<Wait> MoveConveyorsByTime()
    {
        var (rows, rowDirections) = DueConveyors(swipeRowId, swipeRowDirection, swipeRowInterval);
        if (rows.Count > 0) yield return StartRoutine(SwipeRows(rows, rowDirections));
        var (columns, columnDirections) = DueConveyors(swipeColId, swipeColDirection, swipeColInterval);
        if (columns.Count > 0) yield return StartRoutine(SwipeColomns(columns, columnDirections));
        if (!isEndOfMoveRunning) InputController.instance.EnableInput();
    }

    private (List<int> Lines, List<int> Directions) DueConveyors(List<int> ids, List<int> directions, List<int> intervals)
    {
        List<int> due = [.. Enumerable.Range(0, ids.Count).Where(i => IsDue(intervals[i], moveTimeCounter))];
        return ([.. due.Select(i => ids[i])], [.. due.Select(i => directions[i])]);
    }
}
