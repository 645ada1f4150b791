using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Finds the cells that a snowball of the boss may hit.</summary>
public sealed class SnowballTargets : PartOfBoard
{
    private static readonly KindSet Specials = new(
        PieceKind.StripeUp,
        PieceKind.StripeSide,
        PieceKind.Wrapper,
        PieceKind.WrapperPlus
    );

    /// <summary>
    /// Draws the cell that he will hit: one without snow, or for a small yeti one with a sweet. If there is none, he
    /// aims at a special; null if every line is frozen.
    /// </summary>
    internal Cell? Draw(bool forSmallYeti)
    {
        var targets = Grid.CellsWhere(forSmallYeti ? HoldsFreeSweet : IsWithoutSnow);
        if (targets.Count == 0)
            targets = Grid.CellsWhere(cell => HoldsFreeSpecial(cell) && !Board.FrozenLines.HasColumnOf(cell));
        ShuffleList(targets);
        return targets.FirstOrDefault();
    }

    private bool IsWithoutSnow(Cell cell)
    {
        var isOnFrozenLine = Board.FrozenLines.HasRowOf(cell) || Board.FrozenLines.HasColumnOf(cell);
        return cell.Code > CellCode.HoleWithoutFrame && SnowOnBoard.On(cell) == null && !isOnFrozenLine;
    }

    private static bool HoldsFreeSweet(Cell cell) => IsFilled(cell) && HoldsKind(cell, PieceKind.Sweet);

    private static bool HoldsFreeSpecial(Cell cell) => IsFilled(cell) && Specials.Has(KindOn(cell));

    /// <summary>
    /// Called after a worm has healed him. Nobody uses these targets: each throw looks for its own. But their order
    /// takes random numbers from the board. Without that, a level would go on in another way, and recorded play would
    /// no longer fit.
    /// </summary>
    internal void DrawUnused()
    {
        var free = Grid.Where(cell => !Board.Worms.AreOn(cell)).ToList();
        var targets = free.FindAll(cell => cell.Code >= CellCode.Jelly && Board.JellyBears.AreOn(cell));
        if (targets.Count == 0)
            targets = free.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet));
        if (targets.Count == 0)
            targets = free.FindAll(IsFilled);
        ShuffleList(targets);
    }

    private static bool IsFilled(Cell cell) => cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain;
}
