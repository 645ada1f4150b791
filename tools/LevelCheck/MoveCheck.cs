using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Looks after a move whether the game has done on the board what it should. Each check tells the fault in words, or
/// null if there is none.
/// </summary>
internal static class MoveCheck
{
    /// <summary>Pineapples above a slicer, without those on the two cells that the player is about to swap.</summary>
    public static List<SceneObject> FindPineapplesAboveSlicers(Board board, params Cell[] swapped) =>
        [.. board.Grid.Except(swapped).Where(board.Pineapples.IsAboveSlicer).Select(cell => cell.Piece!)];

    /// <summary>A pineapple that has left the column of its slicer, which only a swap may do.</summary>
    /// <param name="aboveSlicers">What <see cref="FindPineapplesAboveSlicers"/> has found before the move.</param>
    public static string? FindStrayPineapple(Board board, List<SceneObject> aboveSlicers)
    {
        var stray = board.Grid.FirstOrDefault(cell =>
            cell.Piece != null
            && cell.Piece.IsKind(PieceKind.Pineapple)
            && aboveSlicers.Contains(cell.Piece)
            && !board.Pineapples.IsAboveSlicer(cell)
        );
        return stray is null ? null : $"the pineapple on {stray} has left the column of its slicer";
    }

    /// <summary>Something that should have gone off before it was the player's turn.</summary>
    public static string? FindUnfinishedWork(Board board)
    {
        if (board.RocketBoxes.HasReadyBoxes)
            return "a rocket box is ready and not fired";
        var match = board.Grid.FirstOrDefault(cell => board.MatchFinder.FindMatches(cell).Count > 0);
        return match is null ? null : $"a match with {match} stays on the board";
    }
}
