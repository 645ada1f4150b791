using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a hint: the sweets of one move wobble until the player has seen them. Then the jelly flashes that is still to
/// be cleared.
/// </summary>
public partial class HintFinder
{
    /// <summary>The animation of a piece that asks to be swapped.</summary>
    private const string Highlight = "CandyHightLight";

    private const float ShowTime = 5;

    /// <summary>So much jelly is easy to see: it flashes a little later.</summary>
    private const int MuchJelly = 7;

    /// <summary>The move that is or was shown last.</summary>
    private PossibleMove? shownMove;

    /// <summary>The sweets of a new board are still growing to their size.</summary>
    private static bool IsPoppingUp =>
        LevelScreen.Instance != null && LevelScreen.Instance!.IsBoardIn && !Board.Instance!.HasBoardEntered;

    private static IEnumerable<Cell> Cells => Board.Instance!.Grid;

    /// <summary>Shows a move for a while, then ends it and asks for the next one.</summary>
    private IEnumerator<Wait> ShowMove()
    {
        shownMove = ChooseMove();
        if (shownMove is not { } move)
            yield break;
        foreach (var cell in Cells)
            if (cell.Code is >= CellCode.FirstWired and <= CellCode.TrayOrWeb)
                StopHighlight(cell);
        foreach (var cell in CellsOf(move))
            StartHighlight(cell);
        yield return Wait.Seconds(ShowTime);

        var board = Board.Instance!;
        if (board.Goals.IsOpen(Objective.Jelly))
        {
            if (board.Jelly.Left >= MuchJelly)
                yield return Wait.Seconds(2);
            FlashJelly();
        }

        PointAtRemaining();
        yield return StartRoutine(nameof(ShowNextHint));
    }

    /// <summary>The most rewarding kind of move there is; of plain ones, rather one that breaks jelly.</summary>
    private PossibleMove? ChooseMove()
    {
        List<PossibleMove>[] bestFirst = [SpecialMoves, FiveInLineMoves, CornerMoves, SquareMoves, FourInLineMoves];
        foreach (var moves in bestFirst)
            if (moves.Count > 0)
                return Chance.Pick(moves);
        if (LineMoves.Count == 0)
            return null;
        var isJellyWanted = Board.Instance!.Goals.IsOpen(Objective.Jelly);
        var onJelly = isJellyWanted ? LineMoves.Find(move => JellyOf(move.To!) != null) : null;
        return onJelly ?? Chance.Pick(LineMoves);
    }

    /// <summary>The cells whose sweets take part, without the one that only makes way.</summary>
    private static IEnumerable<Cell> CellsOf(PossibleMove move)
    {
        if (move.MatchedCells is { } others)
            return [move.From, .. others];
        return move.To is { } partner ? [move.From, partner] : [move.From];
    }

    private static void StartHighlight(Cell cell)
    {
        foreach (var animation in AnimationsOn(cell))
            if (animation.Has(Highlight))
                animation.Play(Highlight);
    }

    private static void StopHighlight(Cell cell)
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

    /// <summary>Ends the highlight of the shown move, whatever stands on its cells now.</summary>
    private void ClearHighlights()
    {
        // Sweets that have not popped up yet stay small: a quick player swipes before.
        if (Board.Instance == null || IsPoppingUp)
            return;
        if (shownMove is { } move)
        {
            foreach (var cell in CellsOf(move))
            {
                StopHighlight(cell);
                if (cell.Piece != null)
                    Board.Instance.ResetPieceScale(cell.Piece);
            }
        }

        foreach (var cell in Cells)
            if (cell.IsPlayable && cell.Piece != null && cell.Piece.IsKind(PieceKind.Sweet))
                cell.Piece.LocalScale = Vector3.One;
    }

    private static JellyFlash? JellyOf(Cell cell) =>
        cell.Jelly != null && cell.Jelly.Object.ActiveInTree ? cell.Jelly.Object.Get<JellyFlash>() : null;

    private static void FlashJelly()
    {
        foreach (var cell in Cells)
            if (JellyOf(cell) is { } jelly)
                jelly.FlashAgain();
    }
}
