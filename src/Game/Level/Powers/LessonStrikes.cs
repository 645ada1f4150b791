using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the powers do in the lessons that teach them. Some do something else there than later: the rocket box, for
/// example, clears a row and a column.
/// </summary>
internal static class LessonStrikes
{
    /// <summary>By the power. What is not said here is as it is later, see <see cref="Strike"/>.</summary>
    private static readonly Dictionary<int, Strike> Strikes = new()
    {
        // Hits nothing: it only shows how a power is used. No lesson teaches the bomb at present.
        [PowerIds.Bomb] = new(HoldsSweetPretzelOrDrop, (_, _) => LessonPowerEffects.HitNothing())
        {
            IsUsefulOn = HasOrdersOrDrops,
            IsHighlighted = Strike.IsOnBoard,
            CanBeDisarmed = false,
            IsCounted = false,
        },
        [PowerIds.Hammer] = DefaultStrike(PowerIds.Hammer),
        // Exchanges two sweets. Only a lesson could offer this power, and none does.
        [PowerIds.Swap] = new(SwapPower.Fits, NeedsTwoCells)
        {
            CanBeDisarmed = false,
            IsCounted = false,
        },
        [PowerIds.FillTray] = DefaultStrike(PowerIds.FillTray) with { CanBeDisarmed = false },
        // Clears one row and one column.
        [PowerIds.RocketBox] = DefaultStrike(PowerIds.RocketBox) with
        {
            Play = (board, cell) => board.LessonPowerEffects.ClearRowAndColumn(cell),
            IsUsefulOn = HasSweets,
            CanBeDisarmed = false,
        },
        [PowerIds.WateringCan] = DefaultStrike(PowerIds.WateringCan),
    };

    /// <summary>Null if no lesson teaches this power.</summary>
    internal static Strike? StrikeOf(int id) => Strikes.GetValueOrDefault(id);

    /// <summary>PowerStrikes lets the player tap two cells for the swap, and never plays it on one.</summary>
    private static IEnumerator<Wait> NeedsTwoCells(Board board, Cell cell) =>
        throw new InvalidOperationException("A swap strikes no single cell");

    private static Strike DefaultStrike(int id) => Power.Of(id)!.Strike!;

    private static bool HasOrdersOrDrops(Board board) =>
        board.Goals.Orders.Count > 0 || HoldsAny(board, PieceKind.WaterDrop);

    private static bool HasSweets(Board board) => HoldsAny(board, PieceKind.Sweet);

    private static bool HoldsAny(Board board, int kind) =>
        board.Grid.FirstCell(cell => Board.HoldsKind(cell, kind)) is not null;

    private static bool HoldsSweetPretzelOrDrop(Cell cell) =>
        cell.IsPlayable
        && cell.Piece != null
        && cell.Piece.Kind() is PieceKind.Sweet or PieceKind.Pretzel or PieceKind.WaterDrop;
}
