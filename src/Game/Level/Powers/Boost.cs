using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts a boost on a board.</summary>
/// <param name="isGift">The boost comes out of a box.</param>
internal delegate IEnumerator<Wait> PlaceBoost(Board board, bool isGift);

/// <summary>What a boost does on a board.</summary>
/// <param name="Price">In coins, unless the window that sells it has prices of its own.</param>
/// <param name="Fits">Whether this board has a place for it now.</param>
/// <param name="Place">Puts it there.</param>
internal sealed record Boost(int Price, Func<Board, bool> Fits, PlaceBoost Place)
{
    /// <summary>
    /// If the boost fits nowhere, it comes as soon as a move has made a place for it. The rocket needs a boss, whom no
    /// move can bring.
    /// </summary>
    internal bool WaitsForPlace { get; init; } = true;

    /// <summary>The record of a level counts the boost. It has never counted the rocket.</summary>
    internal bool IsCounted { get; init; } = true;
}
