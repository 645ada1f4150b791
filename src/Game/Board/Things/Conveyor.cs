/*
 * Picks the rows and columns that are due at the current moveTimeCounter and hands them with their
 * directions to one routine for rows, then one for columns.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Conveyors move rows and columns, by moves or by seconds.</summary>
public partial class GamePlay
{
    /// <summary>1: conveyors run by seconds, 0: by moves, -1: not set.</summary>
    public int MovingMode = -1;

    public int moveTimeCounter;
    /// <summary>
    /// Entry i of the id, direction and interval lists describes one line. A missing interval
    /// throws in DueConveyors, a missing direction once its line is due.
    /// </summary>
    public List<int> swipeRowId = [], swipeRowDirection = [], swipeRowInterval = [], swipeColId = [],
        swipeColDirection = [], swipeColInterval = [];

    private IEnumerator<Wait> MoveConveyors()
    {
        yield break;
    }

    private IEnumerator<Wait> SwipeRows(List<int> IndexList, List<int> Direction)
    {
        yield break;
    }

    private IEnumerator<Wait> SwipeColomns(List<int> IndexList, List<int> Direction)
    {
        yield break;
    }

    private IEnumerator<Wait> MoveConveyorsByTime()
    {
        var (rows, rowDirections) = DueConveyors(swipeRowId, swipeRowDirection, swipeRowInterval);
        if (rows.Count > 0) yield return StartRoutine(SwipeRows(rows, rowDirections));
        // Chosen only after the routine for rows, so a counter that changed meanwhile counts here.
        var (columns, columnDirections) = DueConveyors(swipeColId, swipeColDirection, swipeColInterval);
        if (columns.Count > 0) yield return StartRoutine(SwipeColomns(columns, columnDirections));
        // Reached even if no line was due.
        if (!isEndOfMoveRunning) InputController.instance.EnableInput();
    }

    private (List<int> Lines, List<int> Directions) DueConveyors(List<int> ids, List<int> directions, List<int> intervals)
    {
        List<int> due = [.. Enumerable.Range(0, ids.Count).Where(i => IsDue(intervals[i], moveTimeCounter))];
        return ([.. due.Select(i => ids[i])], [.. due.Select(i => directions[i])]);
    }
}
