using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Clears the cells that matches, blasts and powers have queued in <see cref="Unsettled"/>: each object is hit, one
/// after the other. Whoever starts this waits for its end and then lets the board fall.
/// </summary>
public sealed class Clearing : PartOfBoard
{
    private const int PretzelPoints = 250;

    /// <summary><see cref="Run"/> is at work. Whoever calls it meanwhile waits for the end.</summary>
    private bool isClearing;

    /// <param name="isMatch">The cells are one match. If a special among them goes off, the sweets after it leave the
    /// screen at once, though their cells are cleared only when its blast is over.</param>
    /// <param name="isOneByOne">Pauses before each cell, as when the last specials of a won level go off.</param>
    public IEnumerator<Wait> Run(bool isMatch = false, bool isOneByOne = false)
    {
        while (isClearing)
            yield return Wait.Frame;
        isClearing = true;
        try
        {
            if (Board.Unsettled.CellsToClear.Count > 0)
                yield return StartRoutine(CountClearing());
            yield return StartRoutine(HitPieces(isMatch, isOneByOne));
        }
        finally
        {
            // Also when this routine was stopped: whoever waits for isClearing would wait forever.
            Board.Unsettled.ForgetCleared();
            isClearing = false;
        }
    }

    /// <summary>
    /// What the cells bring together, before each is cleared: points, sounds and what water drops do.
    /// </summary>
    private IEnumerator<Wait> CountClearing()
    {
        RevealScore();
        AddPretzelPoints();
        Board.BurstSounds.Play(Board.Unsettled.CellsToClear);
        Board.Cascade.NoteClearedCells();
        if (CollectionBeforeClearing() is { } collection)
            yield return StartRoutine(collection);
    }

    private IEnumerator<Wait> HitPieces(bool isMatch, bool isOneByOne)
    {
        const float pauseBeforeEach = 0.2f;

        var cells = Board.Unsettled.CellsToClear;
        // No foreach: blasts add cells meanwhile.
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            if (Board.ClosingSequence.StopIfSkipped() || cell.Piece == null)
                continue;
            if (isOneByOne)
                yield return Wait.Seconds(pauseBeforeEach);
            if (isMatch && TakesTimeToClear(KindOn(cell)))
                LetSweetsLeave([.. cells.Skip(i + 1)]);

            yield return StartRoutine(Board.HitPiece(cell));
            Board.Unsettled.AddToFall(cell.Column);
        }
    }

    private void LetSweetsLeave(List<Cell> cells) => cells.ForEach(Board.SleepingSweets.PutToSleep);

    private static bool TakesTimeToClear(int kind) =>
        Trait.Special.Has(kind) || kind is PieceKind.Cross or PieceKind.Mystery;

    private void AddPretzelPoints()
    {
        foreach (var cell in Board.Unsettled.CellsToClear)
            if (HoldsKind(cell, PieceKind.Pretzel))
                AddPoints(PretzelPoints);
    }

    /// <summary>
    /// The score is seen from the first match on, with the points that this match has brought already.
    /// </summary>
    private void RevealScore()
    {
        if (Board.Score.IsRevealed)
            return;
        Board.Score.Reveal();
        // Points are drawn when some are added, be it none.
        if (Board.Score.Points > 0)
            AddPoints(0);
    }

    /// <summary>
    /// What matched water drops or counters do before the cells are cleared; null if there are none. The first such
    /// cell in the list decides for which of the two.
    /// </summary>
    private IEnumerator<Wait>? CollectionBeforeClearing()
    {
        foreach (var cell in Board.Unsettled.CellsToClear)
        {
            if (HoldsKind(cell, PieceKind.WaterDrop))
                return Board.WaterDrops.PourMatched();
            if (HoldsKind(cell, PieceKind.Counter))
                return Board.Counters.BurstMatched();
        }

        return null;
    }
}
