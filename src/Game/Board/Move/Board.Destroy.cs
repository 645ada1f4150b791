using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Clears the cells that matches, blasts and powers have queued in <see cref="Unsettled"/>: each object is hit, one
/// after the other. Whoever starts this waits for its end and then lets the board fall.
/// </summary>
public partial class Board
{
    /// <summary>Cells were cleared in this cascade step, so that the board waits a moment before it falls.</summary>
    [PerStep]
    private bool hasMatch;

    /// <summary>This cascade step has been counted and heard.</summary>
    [PerStep]
    private bool isStepCounted;

    /// <summary>Only one walk goes over the queued cells at a time. Others wait.</summary>
    private bool isClearing;

    /// <param name="isMatch"> The cells are one match. If a special among them goes off, the sweets after it leave the
    /// screen at once, though their cells are cleared only when its blast is over. </param>
    /// <param name="isOneByOne">There is a pause before each: so the specials that are left at the end of a won level
    /// go off.</param>
    public IEnumerator<Wait> ClearQueuedCells(bool isMatch = false, bool isOneByOne = false)
    {
        while (isClearing)
            yield return Wait.Frame;
        isClearing = true;
        try
        {
            var cells = Unsettled.CellsToClear;
            if (cells.Count > 0)
            {
                PrepareMatched();
                if (CollectionBefore() is { } collection)
                    yield return StartRoutine(collection);
            }

            // No foreach: blasts add cells meanwhile.
            for (var i = 0; i < cells.Count; i++)
            {
                var cell = cells[i];
                if (ClosingSequence.EndIfSkipped())
                    continue;

                if (cell.Piece == null)
                    continue;
                if (isOneByOne)
                    yield return Wait.Seconds(0.2f);
                if (isMatch && TakesTimeToClear(KindOn(cell)))
                    foreach (var later in cells.Skip(i + 1).ToList())
                        SleepingSweets.PutToSleep(later);
                yield return StartRoutine(HitPiece(cell));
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

    private static bool TakesTimeToClear(int kind) =>
        Trait.Special.Has(kind) || kind is PieceKind.Cross or PieceKind.Mystery;

    /// <summary>Points and sounds of the cells that are about to be cleared.</summary>
    private void PrepareMatched()
    {
        hasMatch = true;
        RevealScore();

        var isHeard = false;
        foreach (var cell in Unsettled.CellsToClear)
        {
            if (cell.Piece == null)
                continue;
            if (cell.Piece.IsKind(PieceKind.Pretzel))
                AddPoints(250);
            if (isHeard || Goals.Orders.Contains(cell.Piece.Colour() - 1) || cell.Piece.IsKind(PieceKind.WaterDrop))
                continue;
            if (IsHalloweenSweet(cell.Piece))
                StartClip(BoardClips.Instance.HalloweenSweetBreak);
            else
                isHeard = true;
        }

        // Ordered sweets make their own sounds, as they set out and when they arrive. The first match of a step decides
        // for all.
        if (isStepCounted)
            return;
        BoardSounds.BeginStep();
        if (isHeard)
            BoardSounds.PlayMatchClip(Turn.ClearedSteps);
        Turn.CountCleared();
        isStepCounted = true;
    }

    /// <summary>
    /// The score is seen from the first match on, with the points that this match has brought already.
    /// </summary>
    private void RevealScore()
    {
        if (Score.IsRevealed)
            return;
        Score.Reveal();
        if (Score.Points > 0)
            AddPoints(0);
    }

    private bool IsHalloweenSweet(SceneObject piece) =>
        UserProfile.CurrentSeason.Contains("Halloween") && IsThemedColour(piece.Colour());

    /// <summary>What matched water drops or counters do before the cells are cleared; null if there are none.</summary>
    /// <returns>Only one of the two: that of the first such cell in the list.</returns>
    private IEnumerator<Wait>? CollectionBefore()
    {
        foreach (var cell in Unsettled.CellsToClear)
        {
            if (cell.Piece == null)
                continue;
            if (cell.Piece.IsKind(PieceKind.WaterDrop))
                return Trays.PourMatchedDrops();
            if (cell.Piece.IsKind(PieceKind.Counter))
                return Counters.BurstMatched();
        }

        return null;
    }

    /// <summary>
    /// Hits what covers the cells and, when asked, what is beside them. What stands on them is queued: the caller
    /// clears it with <see cref="ClearQueuedCells"/>.
    /// </summary>
    /// <param name="bySwipe">The player's own swap did it: a match or a combination.</param>
    public void HitAndQueue(
        List<Cell> cells,
        bool hitsNeighbours = false,
        bool bySwipe = false,
        bool byHammer = false,
        bool byRocket = false
    )
    {
        foreach (var cell in cells)
        {
            if (Unsettled.CellsToClear.Contains(cell))
                continue;
            // Only its exit takes an ingredient off the board, and a slicer a pineapple: one that is gone could never
            // be collected.
            var isSpared = HoldsKind(cell, PieceKind.Ingredient) || HoldsKind(cell, PieceKind.Pineapple);
            // Flowers have answered the rocket already.
            if (cell.IsPlayable && !isSpared && !(byRocket && Flowers.IsOn(cell)))
                Unsettled.AddToClear(cell);
            if (byRocket && cell.IsPlayable && !isSpared && TakesRocketItself(cell))
                continue;
            HitCell(cell, hitsNeighbours, fromMatch: true, bySwipe, byHammer);
        }
    }

    /// <summary>
    /// A rocket spends itself on a special or a thing, and leaves the layer below alone; unless the thing would not
    /// feel it.
    /// </summary>
    private static bool TakesRocketItself(Cell cell) =>
        KindOn(cell) is not (PieceKind.None or PieceKind.Sweet or PieceKind.WaterDrop) and var kind
        && RulesOf(kind).Hit is not null;
}
