using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes up the rows and columns that a conveyor has moved, and fills what stays empty in place.</summary>
public sealed partial class Gravity
{
    /// <summary>Kinds after this one keep their place on a conveyor.</summary>
    private const int LastKindToClose = PieceKind.SpecialSweet;

    /// <summary>Visits one cell of a moving line: its object goes to the first free place, or it is free itself.</summary>
    /// <param name="lines">The moving rows or columns.</param>
    /// <param name="freePlaces">The free places of this line so far.</param>
    /// <param name="i">Which line of the list.</param>
    /// <param name="place">The place in the line.</param>
    /// <param name="rowOrColumn">0 for a row.</param>
    internal void CloseUp(List<int> lines, List<int> freePlaces, int i, int place, int rowOrColumn)
    {
        var isRow = rowOrColumn == 0;
        var line = lines[i];
        var cell = isRow ? Grid[line, place] : Grid[place, line];
        if (isRow) Board.Unsettled.AddToFall(place);
        if (!cell.IsPlayable) return;

        var isHeld = Board.Birds.HaveCell(cell) || IsUnder(cell, LargeThings.Rings | LargeThings.Cone);
        var isUnderBomb = IsUnder(cell, LargeThings.BigBomb);
        if (cell.Piece == null)
        {
            if (!isHeld && !isUnderBomb) freePlaces.Add(place);
            return;
        }

        // A big bomb holds only what moves up or down.
        if (freePlaces.Count == 0 || isHeld || (isUnderBomb && !isRow) || cell.Piece.Kind() > LastKindToClose) return;
        if (isRow) MoveAlongRow(line, place, freePlaces[0], Board.MoveTime);
        else MoveToGap(cell, Grid[freePlaces[0], line], Board.MoveTime, true);
        freePlaces.RemoveAt(0);
        freePlaces.Add(place);
    }

    /// <param name="freePlaces">The free places of every moving line.</param>
    /// <param name="rowOrColumn">0 for rows.</param>
    internal void FillGaps(List<int> lines, List<List<int>> freePlaces, int i, int rowOrColumn)
    {
        var line = lines[i];
        foreach (var place in freePlaces[i])
        {
            var cell = rowOrColumn == 0 ? Grid[line, place] : Grid[place, line];
            Board.Unsettled.AddLanded(cell);
            if (cell.Piece != null || IsClosedToSideFill(cell)) continue;
            var piece = NewSweetAt(cell.Tile.LocalPosition with { Z = 0 });
            SendToCell(piece, cell.Row, cell.Column, cameFromTop: false, Board.MoveTime);
            // It swells once the sweet before it has made room.
            var half = Board.MoveTime / 2;
            piece.LocalScale = new Vector3(0, 0, 1);
            piece.DoScale(1, half).SetDelay(half).SetEase(Ease.Linear);
        }
    }

    private void MoveAlongRow(int row, int place, int freePlace, float time)
    {
        var (from, to) = (Grid[row, place], Grid[row, freePlace]);
        Board.MovePiece(from.Piece, to, time, resetsDepth: true);
        to.Piece = from.Piece;
        VacateCell(from);
    }
}
