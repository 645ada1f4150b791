using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Brings new sweets in from above the board. They are sweets that were cleared before, in a new colour. Some turn into
/// the things that the level sends in (<see cref="FromTop"/>).
/// </summary>
public sealed class Refill : BoardPart
{
    /// <summary>Fills the gaps at the top of a column or of a teleport chain.</summary>
    /// <param name="gaps">The lowest first.</param>
    /// <param name="chain">Null for a plain column.</param>
    internal void FillFromTop(List<Cell> gaps, TeleportChain? chain)
    {
        var highestGap = gaps[^1];
        var firstSeen = FirstSeenCell(highestGap);
        var place = firstSeen.Tile.LocalPosition with { Z = 0 };
        foreach (var gap in gaps)
        {
            if (gap.Piece != null || Board.LargeThings.AnyOn(gap))
                continue;
            // The sweets come one above the other, whatever lies between the gaps.
            place.Y += Board.CellSize;
            DropToCell(NewSweetAt(place, firstSeen), gap, chain);
        }
    }

    /// <summary>
    /// Sends a new sweet from the top of its column to an empty cell, such as one that a slide or a frog has left.
    /// </summary>
    internal void FillSingleCell(Cell emptyCell)
    {
        if (Board.SideFill.IsClosed(emptyCell))
            return;
        var column = Grid.Column(emptyCell.Column);
        var top = column[0].Tile.LocalPosition;
        var aboveColumn = new Vector3(top.X, top.Y + Board.CellSize, 0);
        var highest = column.Find(cell => cell.IsPlayable) ?? emptyCell;
        DropToCell(NewSweetAt(aboveColumn, FirstSeenCell(highest)), emptyCell, chain: null);
    }

    /// <summary>Takes a spare and makes it a plain sweet of the next colour.</summary>
    internal SceneObject TakeNewSweet()
    {
        var colour = Board.ColourBag.DrawColour();
        var taken = Board.SpareSweets.TakeSpare();
        if (taken == null)
            taken = Board.SweetMaker.MakeSpare(colour);
        Board.PieceLook.SetPieceColour(taken, colour);
        taken.SetParent(LevelController.Instance!.PieceRoot, keepWorldTransform: false);
        taken.LocalScale = Vector3.One;
        taken.SetActive(true);
        ShowPicture(taken);
        Board.SweetMaker.AddHiddenParts(taken);
        return taken;
    }

    /// <param name="place">Above the board, where the sweet begins to fall.</param>
    /// <param name="firstSeen">The sweet is seen only below the upper edge of this cell.</param>
    private SceneObject NewSweetAt(Vector3 place, Cell firstSeen)
    {
        var sweet = TakeNewSweet();
        sweet.LocalPosition = place;
        sweet.GetOrAdd<EdgeClip>().EnterFromEdge(firstSeen.Tile.LocalPosition.Y + Board.CellSize / 2);
        return sweet;
    }

    /// <summary>
    /// The cell at which new sweets come into sight: the given one, or the highest one with arrows above it, for they
    /// fall through those.
    /// </summary>
    private Cell FirstSeenCell(Cell highest)
    {
        var first = highest;
        for (var row = highest.Row - 1; row >= 0; row--)
        {
            var cell = Grid[row, highest.Column];
            if (cell.Code == CellCode.Wall)
                break;
            if (Board.PlusCells.ArrowCells.Contains(cell))
                first = cell;
        }

        return first;
    }

    /// <summary>
    /// Lets a new sweet fall to its cell, straight or through the teleports of a chain. It may turn into the next thing
    /// that the level sends in, or into a ghost, if one is due.
    /// </summary>
    private void DropToCell(SceneObject sweet, Cell cell, TeleportChain? chain)
    {
        // On either way, the cell has the sweet at once.
        var teleports = ChainOnPathTo(cell, chain);
        if (teleports is not null)
            Board.Teleports.EnterThrough(sweet, cell, teleports);
        else
            SendStraight(sweet, cell);
        Board.Unsettled.AddLanded(cell);

        Board.FromTop.TurnIntoNextThing(sweet, cell, teleports);
        if (sweet.IsKind(PieceKind.Sweet) && Board.GhostArrivals.TryTakeGhost())
            Board.GhostSweets.Make(sweet);
    }

    /// <summary>The chain if the sweet has to go through one of its teleports; else null.</summary>
    private static TeleportChain? ChainOnPathTo(Cell cell, TeleportChain? chain)
    {
        // In its first column, a sweet falls straight down.
        if (chain is null || cell.Column == chain.Path[0].Column)
            return null;
        return chain.HasExitBetween(chain.Path[0], cell) ? chain : null;
    }

    /// <summary>Moves a new sweet to an empty cell, where it belongs from now on.</summary>
    internal void SendStraight(SceneObject sweet, Cell cell)
    {
        Board.PieceMotion.Fall(sweet, cell, Board.MoveTime, passesArrows: true);
        cell.Piece = sweet;
    }
}
