using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the board come to rest. Whoever empties cells notes their columns in <see cref="FallingColumns"/> and waits for
/// this: fall, cascade step for what has landed, fill from the sides, cascade step again.
/// </summary>
public partial class Board
{
    /// <summary>A landing, and the wait before things fall.</summary>
    public float LandingTime = 0.1f;

    /// <summary>Cells on which something landed, in the order of landing: the anchors of the next match search.</summary>
    public List<Cell> LandedCells = [], CellsToMatch = [];

    /// <summary>Columns whose cells were cleared, and those that gravity is filling.</summary>
    public List<int> FallingColumns = [];

    /// <param name="finishMove">Once the board is still, the move ends.</param>
    public IEnumerator<Wait> LetPiecesFall(bool finishMove)
    {
        if (FallingColumns.Count > 0)
        {
            var moves = Gravity.NoteColumnsToFall() || HasMatch;
            if (moves) yield return Wait.Seconds(LandingTime);
            Gravity.LetEverythingFall();
            FallingColumns.Clear();
            if (moves) yield return Wait.Seconds(MoveTime);
        }

        if (ClosingSequence.EndIfSkipped()) yield break;

        if (LandedCells.Count > 0)
        {
            yield return StartRoutine(ResolveCascadeStep(false));
            // New matches have settled the board in a pass of their own.
            if (LandedCells.Count > 0) yield break;
        }

        yield return Wait.Seconds(0.01f);
        yield return StartRoutine(EndSettling(finishMove));
    }
}
