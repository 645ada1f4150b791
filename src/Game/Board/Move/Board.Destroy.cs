using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The destroy step: clears the cells that wait in <see cref="Unsettled"/>, one after the other. Blasts add to the list while
/// it is walked. Whoever starts it waits for its end and then lets the board fall.
/// </summary>
public partial class Board
{
    /// <summary>The closing sequence clears the specials that are left one by one.</summary>
    internal const int OneByOne = 13;

    [PerStep]
    private bool hasMatch, isStepCounted;

    private bool isClearing;

    /// <param name="isMatch">All of it has met: what waits for a special among them does not stay behind on the screen.</param>
    public IEnumerator<Wait> ClearQueuedCells(int specialCase = 0, int mode = 0, bool isMatch = false)
    {
        while (isClearing) yield return Wait.Frame;
        isClearing = true;
        try
        {
            var cells = Unsettled.CellsToClear;
            if (cells.Count > 0)
            {
                PrepareMatched();
                if (CollectionBefore() is { } collection) yield return StartRoutine(collection);
            }

            for (var i = 0; i < cells.Count; i++)
            {
                var cell = cells[i];
                if (ClosingSequence.EndIfSkipped()) continue;

                if (cell.Piece == null) continue;
                if (mode == OneByOne) yield return Wait.Seconds(0.2f);
                if (isMatch && KindOn(cell) is var kind && (Trait.Special.Has(kind) || kind is PieceKind.Cross or PieceKind.Mystery))
                    foreach (var later in cells.Skip(i + 1).ToList()) SleepingSweets.PutToSleep(later);
                yield return StartRoutine(HitPiece(cell, specialCase));
                Unsettled.AddToFall(cell.Column);
            }
        }
        finally
        {
            // Also when the walk was stopped: nobody else would ever get a turn.
            Unsettled.ForgetCleared();
            isClearing = false;
        }
    }

    private void PrepareMatched()
    {
        hasMatch = true;
        if (!Score.IsRevealed)
        {
            Score.Reveal();
            // The points of this first match have been counted already.
            if (Score.Points > 0) AddPoints(0);
        }

        var isHeard = false;
        foreach (var cell in Unsettled.CellsToClear)
        {
            if (cell.Piece == null) continue;
            if (cell.Piece.IsKind(PieceKind.Pretzel)) AddPoints(250);
            if (isHeard || Goals.Orders.Contains(cell.Piece.Colour() - 1) || cell.Piece.IsKind(PieceKind.WaterDrop)) continue;
            if (IsHalloweenSweet(cell.Piece)) StartClip(BoardClips.Instance.HalloweenSweetBreak);
            else isHeard = true;
        }

        // Ordered sweets make their own sounds, as they set out and when they arrive. The first match of a step decides for all.
        if (isStepCounted) return;
        BoardSounds.BeginStep();
        if (isHeard) BoardSounds.PlayMatchClip(Turn.ClearedSteps);
        Turn.CountCleared();
        isStepCounted = true;
    }

    private bool IsHalloweenSweet(SceneObject piece) =>
        UserProfile.CurrentTheme.Contains("Halloween") && IsThemedColour(piece.Colour());

    /// <summary>Drops fly to their tray, or counters burst, before the cells are cleared: whichever stands first in the list.</summary>
    private IEnumerator<Wait>? CollectionBefore()
    {
        foreach (var cell in Unsettled.CellsToClear)
        {
            if (cell.Piece == null) continue;
            if (cell.Piece.IsKind(PieceKind.WaterDrop)) return Trays.PourMatchedDrops();
            if (cell.Piece.IsKind(PieceKind.Counter)) return Counters.BurstMatched();
        }

        return null;
    }

    /// <summary>Queues cells for the destroy step and hits what covers them and, when asked, what is beside them.</summary>
    public void HitAndQueue(List<Cell> cells, bool hitsNeighbours = false, int cause = 0,
        bool byHammer = false, bool byRocket = false)
    {
        var bySwipe = cause >= 1;
        foreach (var cell in cells)
        {
            if (Unsettled.CellsToClear.Contains(cell)) continue;
            // Only its exit takes an ingredient off the board, and a slicer a pineapple: one that is gone could never be collected.
            var isSpared = HoldsKind(cell, PieceKind.Ingredient) || HoldsKind(cell, PieceKind.Pineapple);
            // Flowers have answered the rocket already.
            if (cell.IsPlayable && !isSpared && !(byRocket && Flowers.IsOn(cell))) Unsettled.AddToClear(cell);
            if (byRocket && cell.IsPlayable && !isSpared && TakesRocketItself(cell)) continue;
            HitCell(cell, hitsNeighbours, fromMatch: true, bySwipe, byHammer && !bySwipe);
        }
    }

    /// <summary>A rocket spends itself on a special or a thing, and leaves the layer below alone; unless the thing would not feel it.</summary>
    private static bool TakesRocketItself(Cell cell) =>
        KindOn(cell) is not (PieceKind.None or PieceKind.Sweet or PieceKind.WaterDrop) and var kind && RulesOf(kind).Hit is not null;
}
