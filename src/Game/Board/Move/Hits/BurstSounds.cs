using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Plays the sounds of cells that are about to be cleared.</summary>
public sealed class BurstSounds : BoardPart
{
    internal void Play(IEnumerable<Cell> cells)
    {
        var bursting = cells.Where(IsHeard).Select(cell => cell.Piece!).ToList();
        PlayHalloweenSweets(bursting);
        // Of all matches in a step of the cascade, only the first one is heard.
        if (Board.Cascade.HasClearedInStep)
            return;
        Board.BoardSounds.ResetMatchHeard();
        var isAnyUsual = bursting.Exists(piece => !IsHalloweenSweet(piece));
        if (isAnyUsual)
            Board.BoardSounds.PlayMatchSound(Board.Cascade.ClearedSteps);
    }

    /// <summary>Halloween has sweets with a sound of their own, and each of a match is heard.</summary>
    private void PlayHalloweenSweets(List<SceneObject> bursting)
    {
        // A blast takes many kinds of pieces. From the first piece of another kind on, the usual sound stands for the
        // rest.
        foreach (var _ in bursting.TakeWhile(IsHalloweenSweet))
            PlaySound(BoardClips.Instance.HalloweenSweetBreak);
    }

    /// <summary>Ordered sweets are heard as they set out to their goal, and when they arrive.</summary>
    private bool IsHeard(Cell cell)
    {
        if (cell.Piece == null || HoldsKind(cell, PieceKind.WaterDrop))
            return false;
        return !Board.OpenOrders.Has(OrderId.OfSweet(cell.Piece.Colour()));
    }

    private bool IsHalloweenSweet(SceneObject piece) =>
        Seasons.Current.Contains("Halloween") && Board.SeasonSweets.IsThemed(piece.Colour());
}
