using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills from the sides what nothing above can reach: objects slide in diagonally, and their columns fall again. The
/// last step of every settling pass, so it also does what waits for a still board.
/// </summary>
public partial class GamePlay
{
    /// <summary>Gravity's first look at all columns is still to come.</summary>
    public bool checkColumns = true;
    public IEnumerator<Wait> checkForSideFill(bool finishMove)
    {
        yield return StartRoutine(Gravity.SweepForSideFill());
        for (var sweep = 0; sweep < Gravity.FollowUpSweeps; sweep++)
        {
            (Gravity.EmptyBlockTopStack, Gravity.EmptyBlockTopStackTemp) = (Gravity.EmptyBlockTopStackTemp, Gravity.EmptyBlockTopStack);
            Gravity.EmptyBlockTopStackTemp.Clear();
            yield return StartRoutine(Gravity.SweepForSideFill());
        }

        Gravity.EmptyBlockTopStack.Clear();
        if (checkColumns)
        {
            checkColumns = false;
            affectedColumns.AddRange(Enumerable.Range(0, Grid.TotalColumnCount));
        }

        Painters.Paint();
        if (KeysAndLocks.AreReady) yield return StartRoutine(KeysAndLocks.OpenLocks());
        yield return StartRoutine(CheckMatchingAutoUpdatedBlocks(finishMove));
    }
}
