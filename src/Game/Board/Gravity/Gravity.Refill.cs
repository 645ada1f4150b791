using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Brings new sweets in from above the board. They are sweets that were cleared before, in a new colour. Some turn into
/// the things that the level sends in (<see cref="FromTop"/>).
/// </summary>
public sealed partial class Gravity
{
    /// <summary>Fills the gaps at the top of a column or of a teleport chain, the lowest first.</summary>
    /// <param name="chain">Null for a plain column.</param>
    private void FillFromTop(List<Cell> gaps, TeleportChain? chain)
    {
        var from = StartOfRefill(gaps[^1]);
        var place = from.Tile.LocalPosition with { Z = 0 };
        foreach (var cell in gaps)
        {
            if (cell.Piece != null || Board.Birds.KeepSweetsOut(cell) || IsUnder(cell, LargeThings.AllButBirds))
                continue;
            // They come one above the other, whatever lies between the gaps.
            place.Y += Board.CellSize;
            var piece = NewSweetAt(place, from);
            // In its first column, a sweet falls straight down.
            var passesTeleports = chain is not null && cell.Column != chain.Path[0].Column;
            SendToCell(piece, cell, cameFromTop: true, passesTeleports ? chain : null);
            cell.Code = CellCode.Filled(cell.Code);
        }
    }

    /// <summary>Takes a spare and makes it a plain sweet of the next colour.</summary>
    internal SceneObject TakeNewSweet()
    {
        var level = LevelController.Instance!;
        var colour = Board.ColourBag.DrawColour();
        var taken = Board.SpareSweets.TakeSpare();
        if (taken == null)
            taken = Board.CellMaker.MakeSpare(colour);
        ExchangeColour(taken, colour, isSpare: true);
        taken.SetParent(level.PieceRoot, keepWorldTransform: false);
        taken.LocalScale = Vector3.One;
        taken.SetActive(true);
        ShowPicture(taken);
        Board.CellMaker.AddHiddenParts(taken);
        return taken;
    }

    /// <summary>Sends an object to a cell that is empty, straight or through the teleports of a chain.</summary>
    /// <param name="cameFromTop">It is a new sweet, and may become something else.</param>
    /// <param name="passesArrows">On its straight way down, arrows change it (<see cref="PlusCells"/>).</param>
    private void SendToCell(
        SceneObject piece,
        Cell end,
        bool cameFromTop,
        TeleportChain? chain = null,
        bool passesArrows = true
    )
    {
        var teleports = chain is not null && chain.HasExitBetween(chain.Path[0], end) ? chain : null;
        if (teleports is not null)
            Board.Teleports.EnterThrough(piece, end, teleports);
        else
            SendStraight(piece, end, passesArrows);
        Board.Unsettled.AddLanded(end);
        if (cameFromTop)
            TurnIntoThingOrGhost(piece, end, teleports);
    }

    private void SendStraight(SceneObject piece, Cell end, bool passesArrows)
    {
        Board.MovePiece(piece, end, Board.MoveTime, resetsDepth: true, passesArrows: passesArrows);
        if (end.Piece != null)
            return;
        end.Piece = piece;
        if (piece.Kind() is PieceKind.Sweet or PieceKind.WaterDrop)
            ShowPicture(piece);
    }

    /// <summary>
    /// Turns a new sweet into the next thing that the level sends in, or into a ghost, if one is due.
    /// </summary>
    private void TurnIntoThingOrGhost(SceneObject piece, Cell cell, TeleportChain? chain)
    {
        Board.FromTop.TurnIntoNext(piece, cell, chain);
        if (piece.IsKind(PieceKind.Sweet) && Board.GhostSweets.TakeNext())
            Board.GhostSweets.Make(piece);
    }

    /// <summary>Sends a new sweet from the top of its column to a cell that a slide has left empty.</summary>
    internal void FillAfterSlide(Cell emptyCell)
    {
        if (IsClosedToSideFill(emptyCell))
            return;
        var column = Grid.Column(emptyCell.Column);
        var top = column[0].Tile.LocalPosition;
        var piece = NewSweetAt(
            new Vector3(top.X, top.Y + Board.CellSize, 0),
            StartOfRefill(column.Find(cell => cell.IsPlayable) ?? emptyCell)
        );
        SendToCell(piece, emptyCell, cameFromTop: true);
    }

    /// <summary>
    /// The cell at which new sweets come into sight: the highest gap, or a cell with arrows above it, for they fall
    /// through those.
    /// </summary>
    private Cell StartOfRefill(Cell highest)
    {
        var from = highest;
        for (var row = highest.Row - 1; row >= 0; row--)
        {
            var cell = Grid[row, highest.Column];
            if (cell.Code == CellCode.HoleWithoutFrame)
                break;
            if (Board.PlusCells.ArrowCells.Contains(cell))
                from = cell;
        }

        return from;
    }

    /// <param name="place">Where it appears.</param>
    /// <param name="entry">The cell it falls in through: it is seen only as far as it has come below the cell's upper
    /// edge.</param>
    private SceneObject NewSweetAt(Vector3 place, Cell? entry = null)
    {
        var piece = TakeNewSweet();
        piece.LocalPosition = place;
        if (entry is not null)
            piece.GetOrAdd<EdgeClip>().ComeFrom(entry.Tile.LocalPosition.Y + Board.CellSize / 2);
        return piece;
    }
}
