using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Levels against the clock, and conveyors that run by seconds.</summary>
public partial class GamePlay
{
    private const int BySeconds = 1;

    private Routine? clock;

    /// <summary>From then on no move is taken; the level is lost once what is under way has brought no more time.</summary>
    public bool IsTimeUp => mode == TimeMode && timeCounter <= 0;

    public void startTimer()
    {
        if (mode != TimeMode && MovingMode != BySeconds) return;
        stopTimer();
        clock = StartRoutine(nameof(Timer));
    }

    public void stopTimer() => StopRoutine(nameof(Timer));

    /// <summary>Seconds that the player has won or bought. A clock that had run out goes on.</summary>
    private void AddTime(int seconds)
    {
        if (mode != TimeMode || askedOnce) return;
        timeCounter = Math.Max(timeCounter, 0) + seconds;
        ShowTime();
        if (clock is not { IsRunning: true }) startTimer();
    }

    /// <summary>Started by name, so that stopping the name ends it.</summary>
    private IEnumerator<Wait> Timer()
    {
        while (true)
        {
            for (var left = 1f; left > Clock.Step / 2; left -= IsClockHeld ? 0 : Clock.Step) yield return Wait.Frame;
            if (mode == TimeMode)
            {
                timeCounter--;
                ShowTime();
                if (IsTimeUp && AreObjectivesMet()) break;
                while (IsTimeUp && (!InputController.canInput || InTheAir.Count > 0)) yield return Wait.Frame;
                if (IsTimeUp) break;
            }

            if (MovingMode != BySeconds) continue;
            moveTimeCounter++;
            if (InputController.canInput) yield return StartRoutine(MoveConveyorsByTime());
        }

        yield return StartRoutine(EndByTime());
    }

    /// <summary>The player has paused the level or has to answer a window.</summary>
    private static bool IsClockHeld =>
        GamePlayUI.instance!.isGamePaused || StackManager.instance.PeekScreenName() is not ("" or ScreenNames.GamePlay);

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

    private void ShowTime()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.updateMovesCountText(timeCounter, false);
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
