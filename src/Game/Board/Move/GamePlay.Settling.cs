using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the board come to rest. Whoever empties cells notes their columns in <see cref="affectedColumns"/> and waits for
/// this: fall, cascade step for what has landed, fill from the sides, cascade step again.
/// </summary>
public partial class GamePlay
{
    /// <summary>A landing, and the wait before things fall.</summary>
    public float candyLandTime = 0.1f;

    /// <summary>Cells on which something landed, in the order of landing: the anchors of the next match search.</summary>
    public List<BlockManager> affectedBlock = [], affectedBlockTemp = [];

    /// <summary>Columns whose cells were cleared, and those that gravity is filling.</summary>
    public List<int> affectedColumns = [];

    /// <param name="finishMove">Once the board is still, the move ends.</param>
    public IEnumerator<Wait> CheckAllAffectedColumns(bool finishMove)
    {
        if (affectedColumns.Count > 0)
        {
            var moves = Gravity.NoteColumnsToFall() || haveMatch;
            if (moves) yield return Wait.Seconds(candyLandTime);
            Gravity.LetEverythingFall();
            affectedColumns.Clear();
            if (moves) yield return Wait.Seconds(BlockMoveTime);
        }

        if (ClosingSequence.EndIfSkipped()) yield break;

        if (affectedBlock.Count > 0)
        {
            yield return StartRoutine(CheckMatchingAutoUpdatedBlocks(false));
            // New matches have settled the board in a pass of their own.
            if (affectedBlock.Count > 0) yield break;
        }

        yield return Wait.Seconds(0.01f);
        yield return StartRoutine(checkForSideFill(finishMove));
    }
}
