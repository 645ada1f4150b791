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

    /// <summary>
    /// A match of this cascade step has been counted, and has played its sound. Later ones do neither.
    /// </summary>
    [PerStep]
    private bool isStepCounted;

    /// <summary><see cref="ClearQueuedCells"/> is at work. Whoever calls it meanwhile waits for the end.</summary>
    private bool isClearing;

    private const int PretzelPoints = 250;

    /// <param name="isMatch">The cells are one match. If a special among them goes off, the sweets after it leave the
    /// screen at once, though their cells are cleared only when its blast is over.</param>
    /// <param name="isOneByOne">Pauses before each cell, as when the last specials of a won level go off.</param>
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
                hasMatch = true;
                RevealScore();
                AddPretzelPoints();
                PlayBurstSounds();
                CountStep();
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
                    PutToSleep(cells.Skip(i + 1));

                yield return StartRoutine(HitPiece(cell));
                Unsettled.AddToFall(cell.Column);
            }
        }
        finally
        {
            // Also when this routine was stopped: whoever waits for isClearing would wait forever.
            Unsettled.ForgetCleared();
            isClearing = false;
        }
    }

    private void PutToSleep(IEnumerable<Cell> cells)
    {
        foreach (var cell in cells.ToList())
            SleepingSweets.PutToSleep(cell);
    }

    private static bool TakesTimeToClear(int kind) =>
        Trait.Special.Has(kind) || kind is PieceKind.Cross or PieceKind.Mystery;

    private void AddPretzelPoints()
    {
        foreach (var cell in Unsettled.CellsToClear)
            if (HoldsKind(cell, PieceKind.Pretzel))
                AddPoints(PretzelPoints);
    }

    private void PlayBurstSounds()
    {
        var burstingPieces = Unsettled.CellsToClear.Where(HasBurstSound).Select(cell => cell.Piece!).ToList();
        // Halloween sweets have a sound of their own. It is heard until the first other piece bursts.
        foreach (var _ in burstingPieces.TakeWhile(IsHalloweenSweet))
            StartClip(BoardClips.Instance.HalloweenSweetBreak);

        if (isStepCounted)
            return;
        BoardSounds.BeginStep();
        if (!burstingPieces.TrueForAll(IsHalloweenSweet))
            BoardSounds.PlayMatchClip(Turn.ClearedSteps);
    }

    private void CountStep()
    {
        if (!isStepCounted)
            Turn.CountCleared();
        isStepCounted = true;
    }

    /// <summary>Ordered sweets make other sounds, as they set out to their goal and when they arrive.</summary>
    private bool HasBurstSound(Cell cell)
    {
        if (cell.Piece == null || HoldsKind(cell, PieceKind.WaterDrop))
            return false;
        var order = cell.Piece.Colour() - 1;
        return !OpenOrders.Has(order);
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
        Seasons.Current.Contains("Halloween") && IsThemedColour(piece.Colour());

    /// <summary>
    /// What matched water drops or counters do before the cells are cleared; null if there are none. The first such
    /// cell in the list decides for which of the two.
    /// </summary>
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
}
