using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Covers that bad bugs, bad <see cref="Mysteries"/> and counters leave over their cell, such as stones. Some numbers
/// stand for an obstacle instead (<see cref="SurpriseObstacles"/>).
/// </summary>
public sealed class SurpriseCovers : ThingOnBoard
{
    /// <summary>If the level has no list, any cover below these numbers comes.</summary>
    private const int UsualCovers = 30,
        UsualCoversOfCounters = 27;

    /// <summary>
    /// Below the tile of a covered cell, a text with the code that the cell gets back when the cover breaks.
    /// </summary>
    internal const string FormerCode = "FormerBlockType";

    /// <param name="covers">Those that the level allows; empty for the usual ones.</param>
    internal void LeaveOneOf(Cell cell, List<Choice> covers) =>
        Leave(cell, Choice.Pick(covers) ?? Chance.Range(0, UsualCovers));

    /// <summary>A bad bug or mystery leaves a cover. They know only the numbers up to double licorice.</summary>
    public void Leave(Cell cell, int cover)
    {
        var isKnown = cover is >= 0 and <= SurpriseObstacles.DoubleLicorice;
        if (isKnown && cell.IsPlayable && !HiddenObjects.AreOn(cell))
        {
            Lay(cell, cover, emptiesTrays: false);
            return;
        }

        // A cover that lies there already stays: a goal may count it.
        var sweet = Board.Surprises.EnsureSweet(cell);
        if (CellCode.IsWired(cell.Code))
            TieUp(sweet);
    }

    /// <param name="covers">Those that the level allows; empty for the usual ones.</param>
    internal void LeaveAfterCounter(Cell cell, List<Choice> covers)
    {
        var cover = Choice.Pick(covers, elseFirst: true) ?? Chance.Range(0, UsualCoversOfCounters);
        var isKnown = cover is >= 0 and <= SurpriseObstacles.Last;
        if (isKnown && !HiddenObjects.AreOn(cell))
            Lay(cell, cover, emptiesTrays: true);
        else
            Board.Surprises.EnsureSweet(cell);
    }

    /// <param name="emptiesTrays">A tray that a counter leaves has no sweet on it.</param>
    private void Lay(Cell cell, int cover, bool emptiesTrays)
    {
        if (SurpriseObstacles.HasNumber(cover))
        {
            Board.SurpriseObstacles.Put(cell, cover);
            return;
        }

        var code = CoverNumbers.CodeOf(cover);
        var isTray = code == CellCode.TrayOrWeb;
        // Drops come only as long as trays are asked for. Without them a tray would lie there for good.
        if (isTray && !IsOpen(Objective.Tray))
        {
            Board.Surprises.EnsureSweet(cell);
            return;
        }

        var keepsSweet = isTray ? !emptiesTrays : CellLook.HasSweet(code);
        if (keepsSweet)
            Board.Surprises.EnsureSweet(cell);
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
            SweetBadge.Remove(cell.Piece);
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
