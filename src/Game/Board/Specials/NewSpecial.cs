using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>An object of the board that is just becoming a special, and what has made it one.</summary>
internal sealed record NewSpecial(Cell Cell, SceneObject Piece, SpecialOrigin Origin)
{
    /// <summary>The player has made it by a swap, or got it as <see cref="SpecialOrigin.PlayerAction"/> says.</summary>
    internal bool IsByPlayer => Origin is SpecialOrigin.SwapMatch or SpecialOrigin.PlayerAction;

    /// <summary>Whether it was a ghost. Once it is a special, its kind doesn't tell that any more.</summary>
    internal bool IsGhost { get; } = Piece.IsKind(PieceKind.Ghost);
}
