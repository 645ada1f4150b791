using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills from the sides what nothing above can reach: objects slide in diagonally, and their columns fall again. The
/// last step of every settling pass, so it also does what waits for a still board.
/// </summary>
public partial class Board
{
    public IEnumerator<Wait> EndSettling(bool finishMove)
    {
        yield return StartRoutine(Gravity.FillFromSides());
        Unsettled.AddExpectedGaps();
        Painters.Paint();
        if (KeysAndLocks.AreReady) yield return StartRoutine(KeysAndLocks.OpenLocks());
        yield return StartRoutine(ResolveCascadeStep(finishMove));
    }
}
