using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Covers that bad bugs, bad mysteries and counters leave over their cell, such as stones. Some numbers stand for an
/// obstacle instead (Surprises.Obstacles.cs).
/// </summary>
public sealed partial class Surprises
{
    /// <summary>Stands in the list below at the numbers of obstacles: the cell keeps its code.</summary>
    private const int NoCode = 0;

    /// <summary>The code that a cell gets, by the number of the cover in levels.</summary>
    private static readonly int[] CoverCodes =
    [
        // 0: an empty cell.
        CellCode.VacantPlain,
        // 1 to 12: stones, over a sweet and over none.
        .. OverEachJelly(Stones.TwoLayers), .. OverEachJelly(Stones.OneLayer),
        .. OverEachJelly(Stones.TwoVacantLayers), .. OverEachJelly(Stones.OneVacantLayer),
        // 13 to 19: wires, then jelly.
        .. OverEachJelly(CellCode.FirstWired),
        CellCode.StrongJelly, CellCode.Jelly, CellCode.VacantStrongJelly, CellCode.VacantJelly,
        // 20: licorice.
        NoCode,
        // 21 to 26: stacks of so many layers.
        LayerStacks.CodeOf(6), LayerStacks.CodeOf(5), LayerStacks.CodeOf(4),
        LayerStacks.CodeOf(3), LayerStacks.CodeOf(2), LayerStacks.CodeOf(1),
        // 27, and 28 for double licorice.
        CellCode.TrayOrWeb, NoCode,
        // 29 to 34: wafers of three layers.
        .. OverEachJelly(CellCode.FirstThreeLayer), .. OverEachJelly(CellCode.FirstVacantThreeLayer),
    ];

    /// <summary>Such covers have three codes in a row: over strong jelly, over jelly, and over none.</summary>
    private static int[] OverEachJelly(int first) => [first, first + 1, first + 2];

    /// <summary>
    /// Below the tile of a covered cell, a text with the code that the cell gets back when the cover breaks.
    /// </summary>
    internal const string FormerCode = "FormerBlockType";

    /// <summary>A bad bug or mystery leaves a cover. They know only the numbers up to double licorice.</summary>
    public void LeaveCover(Cell cell, int cover)
    {
        var isKnown = cover is >= 0 and <= DoubleLicorice;
        if (isKnown && cell.IsPlayable && !HiddenObjects.AreOn(cell))
        {
            LayCover(cell, cover, emptiesTrays: false);
            return;
        }

        // A cover that lies there already stays: a goal may count it.
        var sweet = EnsureSweet(cell);
        if (CellCode.IsWired(cell.Code))
            TieUp(sweet);
    }

    /// <param name="emptiesTrays">A tray that a counter leaves has no sweet on it.</param>
    private void LayCover(Cell cell, int cover, bool emptiesTrays)
    {
        if (IsObstacle(cover))
        {
            PutObstacle(cell, cover);
            return;
        }

        var code = CoverCodes[cover];
        var isTray = code == CellCode.TrayOrWeb;
        // Drops come only as long as trays are asked for. Without them a tray would lie there for good.
        if (isTray && !IsOpen(Objective.Tray))
        {
            EnsureSweet(cell);
            return;
        }

        var keepsSweet = isTray ? !emptiesTrays : CellLook.HasSweet(code);
        if (keepsSweet)
            EnsureSweet(cell);
        else
            EmptyCell(cell);

        // When a stack or a tray breaks, the cell gets its old code back, and its jelly with it. The codes of all other
        // covers say themselves what jelly lies below them.
        if (isTray || CellCode.IsLayerStack(code))
            RememberCode(cell);
        else
            TakeJelly(cell);
        CoverCell(cell, code);
    }

    private void CoverCell(Cell cell, int code)
    {
        var look = Board.CellMaker.CoverCell(cell, code);
        Board.Jelly.Add(look.JellyCount);
        Board.Stones.Add(look.Hits);
        if (look.Jelly is not null)
            Board.JellyBears.NoteJellyBack(cell);
        if (CellCode.IsLayerStack(code))
            Board.LayerStacks.AskForOneMore();
        if (CellCode.IsWired(code))
            TieUp(cell.Piece!);
        else
            Board.RemoveCountBadge(cell.Piece);
    }

    private void EmptyCell(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null)
            return;
        cell.Piece = null;
        StartRoutine(RecyclePiece(piece));
        NoteToFall(cell);
    }

    private void TakeJelly(Cell cell)
    {
        ShowJelly(cell, null);
        var layers = CellLook.Of(cell.Code).JellyCount;
        if (layers == 0 || !cell.IsPlayable)
            return;
        Board.Jelly.Add(-layers);
        Board.JellyBears.NoteJellyGone(cell);
    }

    private static void RememberCode(Cell cell)
    {
        Destroy(cell.Tile.Find(FormerCode));
        Remember(cell.Tile, FormerCode, cell.Code);
    }

    /// <summary>A sweet behind wires looks smaller and paler, until <see cref="Board.CutWire"/> frees it.</summary>
    private static void TieUp(SceneObject piece)
    {
        piece.LocalPosition = piece.LocalPosition with { Z = -1 };
        piece.LocalScale = new Vector3(0.85f, 0.85f, 1);
        var picture = piece.Get<BoardSprite>();
        if (picture != null)
            picture.Color = picture.Color.WithAlpha(0.5f);
    }
}
