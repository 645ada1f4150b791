using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Chooses one of the moves that the board offers, and lets its sweets wobble.</summary>
public sealed class MoveHint : BoardPart
{
    /// <summary>The animation of a piece that asks to be swapped, as the templates of sweets call it.</summary>
    private const string Highlight = "CandyHightLight";

    /// <summary>The move that is or was shown last.</summary>
    private PossibleMove? shownMove;

    /// <summary>The sweets of a new board are still growing to their size.</summary>
    private bool IsPoppingUp
    {
        get
        {
            var screen = LevelScreen.Instance;
            var hasSlidIn = screen != null && screen.HasBoardEntered;
            return hasSlidIn && !Board.HavePiecesAppeared;
        }
    }

    /// <returns>False if there is no move.</returns>
    internal bool TryShow()
    {
        shownMove = ChooseMove();
        if (shownMove is null)
            return false;
        foreach (var cell in Grid)
            if (CellCode.ShowsPiece(cell.Code))
                StopWobbling(cell);
        foreach (var cell in shownMove.ActingCells)
            StartWobbling(cell);
        return true;
    }

    /// <summary>The most rewarding kind of move there is; of plain ones, rather one that breaks jelly.</summary>
    private PossibleMove? ChooseMove()
    {
        var found = Board.MoveSearch;
        List<PossibleMove>[] bestFirst =
        [
            found.SpecialMoves,
            found.FiveInLineMoves,
            found.CrossingMoves,
            found.SquareMoves,
            found.FourInLineMoves,
        ];
        foreach (var moves in bestFirst)
            if (moves.Count > 0)
                return Chance.Pick(moves);
        return found.LineMoves.Count > 0 ? ChooseLine(found.LineMoves) : null;
    }

    private PossibleMove ChooseLine(List<PossibleMove> lines)
    {
        var isJellyWanted = Board.Goals.IsOpen(Objective.Jelly);
        var onJelly = isJellyWanted ? lines.Find(move => JellyFlash.FindOn(move.To!) != null) : null;
        return onJelly ?? Chance.Pick(lines);
    }

    /// <summary>Ends the wobbling of the shown move, whatever stands on its cells now.</summary>
    internal void StopHint()
    {
        // Sweets that have not popped up yet stay small: a quick player swipes before.
        if (IsPoppingUp)
            return;
        foreach (var cell in shownMove?.ActingCells ?? [])
        {
            StopWobbling(cell);
            if (cell.Piece != null)
                ResetPieceScale(cell.Piece);
        }

        // A sweet that has left its cell as it wobbled has not got its size back yet.
        foreach (var cell in Grid)
            if (HoldsPlainSweet(cell))
                cell.Piece!.LocalScale = Vector3.One;
    }

    private static void StartWobbling(Cell cell)
    {
        foreach (var animation in AnimationsOn(cell))
            if (animation.Has(Highlight))
                animation.Play(Highlight);
    }

    private static void StopWobbling(Cell cell)
    {
        foreach (var animation in AnimationsOn(cell))
            if (animation.Playing == Highlight)
                animation.Stop();
    }

    /// <summary>Those of a sweet and of the wire over it: the two wobble together.</summary>
    private static IEnumerable<FrameAnimation> AnimationsOn(Cell cell)
    {
        var wire = CellCode.IsWired(cell.Code) && cell.Cover != null ? cell.Cover.Object : null;
        foreach (var part in (SceneObject?[])[cell.Piece, wire])
        {
            var animation = part == null ? null : part.Get<FrameAnimation>();
            if (animation != null)
                yield return animation;
        }
    }
}
