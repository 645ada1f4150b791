namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Base of tests about the end of a move, with two small boards: on one a match can be made, on the other the test
/// ends a move by hand.
/// </summary>
public abstract class TurnTest : BoardTest
{
    /// <summary>
    /// For tests that end a move by hand. The board has no move, so it is shuffled after a while. Its last line is
    /// ended: <c>Rows + "moves 1"</c>.
    /// </summary>
    protected const string Rows = "1 2 3 4 / 3 4 1 2 / 1 2 3 4\n";

    protected const int AllMoves = BoardBuilder.DefaultMoves;

    /// <summary>A board for <see cref="MakeMatch"/>. Its last line is ended, too.</summary>
    /// <param name="moved">What goes up to the two sweets of colour 1. It has the same colour, or is special.</param>
    protected static string RowsWithMatch(string moved = "1") =>
        $"1 1 2 3 / 3 4 {moved} 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5\n";

    protected static void MakeMatch(Board board) => board.StartRoutine(board.SwapPieces(At("1,2"), At("0,2")));
}
