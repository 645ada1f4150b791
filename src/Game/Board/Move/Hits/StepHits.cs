using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers what was hit in this cascade step. Blasts and matches can reach a cell twice, but its cover takes only one
/// hit in a step, and so do most pieces, even if they have moved to another cell.
/// </summary>
public sealed class StepHits : BoardPart
{
    [PerStep]
    private readonly List<Cell> hitCells = [];

    [PerStep]
    private readonly List<SceneObject> hitPieces = [];

    /// <returns>False if it was hit before in this step: then the new hit doesn't count.</returns>
    internal bool TryAdd(Cell cell) => hitCells.AddOnce(cell);

    /// <inheritdoc cref="TryAdd(Cell)"/>
    internal bool TryAdd(SceneObject piece) => hitPieces.AddOnce(piece);

    internal bool Has(Cell cell) => hitCells.Contains(cell);

    internal bool Has(SceneObject piece) => hitPieces.Contains(piece);

    /// <summary>The next hit on this piece counts, too.</summary>
    internal void Remove(SceneObject piece) => hitPieces.Remove(piece);

    /// <summary>All covers can be hit once more in this step. Called when the blasts of full jars are over.</summary>
    internal void ResetCells() => hitCells.Clear();
}
