using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What was hit in this step of the cascade. Blasts and matches reach many cells twice, but the cover of a cell takes one hit in a
/// step, and so does a piece, wherever it is by then.
/// </summary>
public sealed class StepHits : PartOfBoard
{
    [PerStep]
    private List<Cell> hitCells = [];

    [PerStep]
    private List<SceneObject> hitPieces = [];

    /// <returns>False if it was hit before.</returns>
    internal bool Note(Cell cell) => hitCells.AddOnce(cell);

    /// <inheritdoc cref="Note(Cell)"/>
    internal bool Note(SceneObject piece) => hitPieces.AddOnce(piece);

    internal bool Has(Cell cell) => hitCells.Contains(cell);

    internal bool Has(SceneObject piece) => hitPieces.Contains(piece);

    /// <summary>The next hit on this piece counts, too.</summary>
    internal void Forget(SceneObject piece) => hitPieces.Remove(piece);

    /// <summary>The next hits on all covers count.</summary>
    internal void ForgetCells() => hitCells.Clear();
}
