namespace Pelloria.Game;

/// <summary>A <see cref="HitRule"/> says what a hit does to a thing. These are short ways to write one.</summary>
public partial class Board
{
    /// <summary>A rule that takes no time.</summary>
    internal static HitRule AtOnce(Action<Board, PieceHit> rule) =>
        (board, hit) =>
        {
            rule(board, hit);
            return null;
        };

    /// <summary>The piece leaves its cell, and nothing else happens.</summary>
    internal static HitRule ClearOnly { get; } = ThenClear((_, _) => { });

    /// <summary>A rule that takes no time, and after which the piece leaves its cell.</summary>
    internal static HitRule ThenClear(Action<Board, PieceHit> rule) =>
        (board, hit) =>
        {
            rule(board, hit);
            board.ClearCell(hit.Cell, hit.Piece);
            return null;
        };
}
