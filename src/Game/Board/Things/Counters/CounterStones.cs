using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// The stones that big <see cref="Counters"/> lay over the board when their number reaches 0 and they burst: one over
/// the counter's own cell, and one over each of the two beside it, or above and below it.
/// </summary>
public sealed class CounterStones : BoardThing
{
    /// <summary>
    /// Marks such a stone: a part below the tile of its cell. Its tag is the code that the cell gets back when the
    /// stone is gone.
    /// </summary>
    private const string Mark = "megaBlastObject";

    /// <summary>
    /// The ways in which big counters lay their stones: 1 beside the counter, any other number above and below it.
    /// Empty if both are as likely.
    /// </summary>
    private List<Choice> stoneDirections = [];

    /// <summary>
    /// Cells that big counters have taken for their stones in this move, so that no two lay them over the same cell.
    /// </summary>
    [PerMove]
    private readonly List<Cell> takenCells = [];

    internal void Read(LevelDocument level) => stoneDirections = Choice.Read(level, "dirForMegaBlast");

    /// <summary>A big counter has burst.</summary>
    internal void PlaceAround(Cell counterCell, int colour)
    {
        if (!takenCells.AddOnce(counterCell))
            return;
        StartRoutine(PlaceStone(counterCell));
        var isHorizontal = ShouldLieHorizontally();
        foreach (var cell in new[] { counterCell.Right, counterCell.Left, counterCell.Up, counterCell.Down }.OfType<Cell>())
        {
            if (takenCells.Contains(cell) || !CanHaveStone(cell))
                continue;
            // Neighbours that get no stone are taken, too: no other counter lays one there in this move.
            takenCells.Add(cell);
            var isInLine = isHorizontal == (cell.Row == counterCell.Row);
            if (isInLine)
                StartRoutine(PlaceStone(cell));
        }

        ParticleSpawner.ParticlePool.Spawn(
            $"counterBig_{FormatNumber(colour)}_blast",
            position: counterCell.Tile.Position,
            angle: isHorizontal ? 0 : 90
        );
    }

    /// <returns>Whether the stones lie beside the counter, not above and below it.</returns>
    private bool ShouldLieHorizontally()
    {
        const int horizontal = 1;
        var direction = Choice.Pick(stoneDirections) ?? Chance.Range(0, 2);
        return direction == horizontal;
    }

    private static bool CanHaveStone(Cell cell) =>
        cell.IsPlayable && !IsOn(cell) && (cell.Piece == null || !BlocksStones.Has(cell.Piece.Kind()));

    /// <summary>Lays a stone over a cell, once the burst of the counter has been seen.</summary>
    internal IEnumerator<Wait> PlaceStone(Cell cell)
    {
        yield return Wait.Seconds(CounterSteps.TimeToSeeBurst);
        if (HiddenObjects.AnyOn(cell))
            yield break;
        ShowCover(cell, "MegaBlast2");
        if (cell.Cover != null)
            cell.Cover.Color = Color.White;
        new SceneObject(Mark, cell.Tile) { Tag = FormatNumber(cell.Code) };
        cell.Code = cell.Piece != null ? CellCode.TwoStones : CellCode.TwoVacantStones;
        Board.Stones.AddHits(CellLook.Of(cell.Code).Hits);
        SweetBadge.Remove(cell.Piece);
    }

    internal static bool IsOn(Cell cell) => cell.Tile.Find(Mark) != null;

    /// <summary>The last layer of such a stone breaks, and the cell gets its former code back.</summary>
    /// <returns>Whether there was one.</returns>
    internal bool Break(Cell cell)
    {
        var mark = cell.Tile.Find(Mark);
        if (mark == null)
            return false;
        Board.StoneBreaks.Show(cell, StoneBreak.Full, isOfCounter: true);
        cell.Code = mark.TagNumber();
        Destroy(mark);
        return true;
    }
}
