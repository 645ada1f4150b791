using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the board come to rest. Whoever has emptied cells notes their columns in <see cref="Unsettled"/> and waits for
/// <see cref="LetPiecesFall"/>.
/// </summary>
/// <remarks>
/// Four things follow each other:
/// 1. Pieces fall straight down.
/// 2. What has landed is looked at: it may match (<see cref="ResolveCascadeStep"/>).
/// 3. Gaps that are left are filled from the sides.
/// 4. What has landed is looked at again.
/// If 2 or 4 clears anything, it begins here anew, until nothing moves any more.
/// </remarks>
public partial class Board
{
    /// <param name="finishMove">The move ends once the board is still.</param>
    public IEnumerator<Wait> LetPiecesFall(bool finishMove)
    {
        const float pauseBeforeSlides = 0.01f;

        if (Unsettled.FallingColumns.Count > 0)
            yield return StartRoutine(FallStraight());
        if (ClosingSkip.IsSkipped)
        {
            ClosingSequence.Abort();
            yield break;
        }

        if (Unsettled.LandedCells.Count > 0)
        {
            // Gaps may still be filled from the sides, so the move can't end with this step.
            yield return StartRoutine(ResolveCascadeStep(finishMove: false));
            // Each step forgets what had landed before. What is noted now has landed in another fall, and that one lets
            // the board settle in place of this one.
            var isOtherFallUnderWay = Unsettled.LandedCells.Count > 0;
            if (isOtherFallUnderWay)
                yield break;
        }

        yield return Wait.Seconds(pauseBeforeSlides);
        yield return StartRoutine(EndSettling(finishMove));
    }

    private IEnumerator<Wait> FallStraight()
    {
        const float timeToSeeGaps = 0.1f;

        var hasGaps = FallForecast.RecordColumnsWithGaps() || Cascade.HasClearedInStep;
        if (hasGaps)
            yield return Wait.Seconds(timeToSeeGaps);
        Gravity.DropEverything();
        Unsettled.ResetFallingColumns();
        if (hasGaps)
            yield return Wait.Seconds(MoveTime);
    }

    /// <summary>
    /// Nothing falls straight down any more: fills from the sides, and does what has waited for that.
    /// </summary>
    public IEnumerator<Wait> EndSettling(bool finishMove)
    {
        yield return StartRoutine(SideFill.FillFromSides());
        Unsettled.AddRequestedFullFall();
        Painters.Paint();
        if (Locks.HasReadyLocks)
            yield return StartRoutine(Locks.Open());
        yield return StartRoutine(ResolveCascadeStep(finishMove));
    }
}
