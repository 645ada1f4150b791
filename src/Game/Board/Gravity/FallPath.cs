namespace Pelloria.Game;

/// <summary>
/// The cells through which things fall, from the highest to the lowest: a column, or a chain of teleports, which falls
/// as if it were one long column.
/// </summary>
/// <param name="Chain">Null for a column.</param>
internal sealed record FallPath(List<Cell> Cells, TeleportChain? Chain)
{
    /// <param name="column">From the top, as <see cref="Grid.Column"/> gives it.</param>
    internal static FallPath Of(List<Cell> column) => new(column, Chain: null);

    internal static FallPath Of(TeleportChain chain) => new(chain.Path, chain);

    internal bool IsChain => Chain is not null;

    internal IEnumerable<Cell> FromBelow => Cells.AsEnumerable().Reverse();

    /// <summary>Whether something that falls from one of the cells to another comes through a teleport.</summary>
    internal bool HasTeleportBetween(Cell from, Cell to) => Chain is not null && Chain.HasExitBetween(from, to);
}
