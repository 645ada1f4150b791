using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Jam covers cells, and a hit cleans one. After a move that has cleaned none, jam spreads to one more cell. Chocolate
/// factories spread in the same way, and cannot be cleaned.
/// </summary>
public sealed class SpreadJams : BoardThing
{
    /// <summary>Cells from which jam spreads: those with jam, and chocolate factories.</summary>
    public readonly List<Cell> SpreadingCells = [];

    /// <summary>Only after a move that has cleaned none does jam spread.</summary>
    [UntilNextMove]
    private bool hasMoveCleanedJam;

    /// <summary>Jam for which the bonus at the end of the move has not been given yet.</summary>
    private int jamsForBonus;

    /// <summary>
    /// The order asks for all jam. What spreads is more to clean, so it counts as minus one, and the count may be below
    /// zero.
    /// </summary>
    private readonly OrderTally cleanedJams = new();

    /// <summary>Chocolate factories spread jam, but have none themselves.</summary>
    internal void AddFactory(Cell cell) => SpreadingCells.Add(cell);

    /// <summary>The hammer strikes a cell. Jam on it spreads no more, even if it is still there for a moment.</summary>
    internal void StopSpreadFrom(Cell cell) => SpreadingCells.Remove(cell);

    /// <summary>A hit takes the jam off a cell.</summary>
    internal void Clean(Cell cell)
    {
        SpreadJamFigure.RemoveFrom(cell);
        SpreadingCells.Remove(cell);
        cleanedJams.Count++;
        jamsForBonus++;
        hasMoveCleanedJam = true;
        SpawnEffectInFront(cell, "cloud_sperad_blast");
        PlaySound(BoardClips.Instance.SpreadJamDestroy, oncePerStep: true);
        UncoverJelly(cell);
    }

    /// <summary>
    /// The code that a cell gets when jam covers it. It tells what lies below: strong jelly, jelly or none.
    /// </summary>
    private static int CodeWithJam(int code) =>
        code switch
        {
            CellCode.StrongJelly => CellCode.FirstSpreadJam,
            CellCode.Jelly => CellCode.FirstSpreadJam + 1,
            CellCode.Plain => CellCode.FirstSpreadJam + 2,
            CellCode.VacantStrongJelly => CellCode.FirstVacantSpreadJam,
            CellCode.VacantJelly => CellCode.FirstVacantSpreadJam + 1,
            // A vacant cell without jelly.
            _ => CellCode.FirstVacantSpreadJam + 2,
        };

    /// <summary>
    /// The jam on a cell has gone, and shows what lay below it. A cell without a sweet gets the code of one with
    /// a sweet, for the next fall brings one.
    /// </summary>
    private void UncoverJelly(Cell cell)
    {
        var jelly = CellLook.Of(cell.Code).Jelly;
        ShowJelly(cell, jelly);
        if (jelly == CellLook.StrongJelly)
            cell.Code = CellCode.StrongJelly;
        else if (jelly == CellLook.OneJelly)
            cell.Code = CellCode.Jelly;
        else
            CoverPlacer.RestoreCode(cell);
    }

    /// <summary>
    /// At the end of a move: points for the jam that it has cleaned. Each counts for more if there were several.
    /// </summary>
    internal int TakeBonus()
    {
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        const int forSingle = 250,
            forEachOfSeveral = 300;
        var points = jamsForBonus * (jamsForBonus > 1 ? forEachOfSeveral : forSingle);
        jamsForBonus = 0;
        return points;
    }

    /// <summary>After a move that has cleaned none, jam takes one free cell beside it.</summary>
    internal void Spread()
    {
        if (hasMoveCleanedJam)
            return;
        ShuffleList(SpreadingCells);
        var jam = SpreadingCells.Find(cell => cell.Neighbours.Any(TakesJam));
        if (jam is null)
            return;
        var target = Chance.Pick(jam.Neighbours.Where(TakesJam).ToList());
        // The cell keeps its jelly, and its code under the jam tells of it.
        Board.CellMaker.CoverCell(target, CodeWithJam(target.Code));
        SpreadJamFigure.CreepFrom(jam, target);
        cleanedJams.Count--;
        PlaySound(BoardClips.Instance.SpreadJamGrow);
        Board.GoalProgress.CloseOrders();
    }

    private static bool TakesJam(Cell cell) =>
        cell.IsPlayable && !HiddenObjects.AnyOn(cell) && (cell.Piece == null || cell.Piece.IsKind(PieceKind.Sweet));

    /// <summary>Lays jam over a cell, as the level begins or later. The cell has its code already.</summary>
    internal void AddJam(Cell cell)
    {
        SpreadJamFigure.AddTo(cell);
        SpreadingCells.Add(cell);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.SpreadJam, "spread-object", board => board.SpreadJams.cleanedJams)
            {
                IsRocketTargetCode = CellCode.IsSpreadJam,
                CountPlaced = level => level.CountCells(CellCode.IsSpreadJam),
            },
        ],
    };
}
