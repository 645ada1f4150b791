using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Plays the sounds of cells that are about to be cleared.</summary>
public sealed class BurstSounds : PartOfBoard
{
    internal void Play(IEnumerable<Cell> cells)
    {
        var bursting = cells.Where(IsHeard).Select(cell => cell.Piece!).ToList();
        // Halloween sweets have a sound of their own, one for each. Those after the first other piece make none.
        foreach (var _ in bursting.TakeWhile(IsHalloweenSweet))
            StartClip(BoardClips.Instance.HalloweenSweetBreak);

        // Of all matches in a step of the cascade, only the first one is heard.
        if (Board.Cascade.HasClearedInStep)
            return;
        Board.BoardSounds.BeginStep();
        if (!bursting.TrueForAll(IsHalloweenSweet))
            Board.BoardSounds.PlayMatchClip(Board.Cascade.ClearedSteps);
    }

    /// <summary>Ordered sweets make other sounds, as they set out to their goal and when they arrive.</summary>
    private bool IsHeard(Cell cell)
    {
        if (cell.Piece == null || HoldsKind(cell, PieceKind.WaterDrop))
            return false;
        return !Board.OpenOrders.Has(SweetCounts.OrderIdOf(cell.Piece.Colour()));
    }

    private bool IsHalloweenSweet(SceneObject piece) =>
        Seasons.Current.Contains("Halloween") && Board.SeasonSweets.IsThemed(piece.Colour());
}
