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

    [PerStep]
    public List<int> columnWithUpdate = [];

    /// <param name="finishMove">Once the board is still, the move ends.</param>
    public IEnumerator<Wait> CheckAllAffectedColumns(bool finishMove)
    {
        if (affectedColumns.Count > 0)
        {
            var moves = NoteColumnsToFall() || haveMatch;
            if (moves) yield return Wait.Seconds(candyLandTime);
            LetEverythingFall();
            affectedColumns.Clear();
            if (moves) yield return Wait.Seconds(BlockMoveTime);
        }

        if (skipedLevelCompleteProcess)
        {
            sugerCrushComplete = true;
            InputController.instance.EnableInput();
            yield break;
        }

        if (affectedBlock.Count > 0)
        {
            yield return StartRoutine(CheckMatchingAutoUpdatedBlocks(false));
            // New matches have settled the board in a pass of their own.
            if (affectedBlock.Count > 0) yield break;
        }

        yield return Wait.Seconds(0.01f);
        yield return StartRoutine(checkForSideFill(finishMove));
    }

    private bool NoteColumnsToFall()
    {
        var any = false;
        foreach (var column in affectedColumns)
        {
            if (!ColumnHaveUpdate(column)) continue;
            columnWithUpdate.Add(column);
            any = true;
        }

        return any;
    }

    /// <summary>All columns, not only those that were touched. Chains go first: what lies below an exit is theirs.</summary>
    private void LetEverythingFall()
    {
        List<int> chains = [.. Enumerable.Range(0, teleportColumns.Count)];
        ShuffleGenericList(chains);
        foreach (var chain in chains) UpdateThisColumn(FirstChainId + chain);
        List<int> columns = [.. Enumerable.Range(0, Grid.TotalColumnCount)];
        ShuffleGenericList(columns);
        foreach (var column in columns) UpdateThisColumn(column);
    }
}
