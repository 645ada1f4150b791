using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the board come to rest. Whoever has emptied cells notes their columns in <see cref="Unsettled"/> and waits for
/// <see cref="LetPiecesFall"/>.
/// </summary>
/// <remarks> First pieces fall straight down, then gaps are filled from the sides. After each of the two, what has
/// landed may make new matches: that is a step of the cascade (<see cref="ResolveCascadeStep"/>). A step that has
/// cleared anything begins here anew, until nothing moves any more. </remarks>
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
            ClosingSequence.Cut();
            yield break;
        }

        if (Unsettled.LandedCells.Count > 0)
        {
            // Gaps may still be filled from the sides, so the move can't end with this step.
            yield return StartRoutine(ResolveCascadeStep(finishMove: false));
            // What has landed since belongs to another fall. That one lets the board settle in place of this one.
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

        var hasGaps = FallForecast.NoteColumnsToFall() || Cascade.HasClearedInStep;
        if (hasGaps)
            yield return Wait.Seconds(timeToSeeGaps);
        Gravity.LetEverythingFall();
        Unsettled.ForgetFallen();
        if (hasGaps)
            yield return Wait.Seconds(MoveTime);
    }

    /// <summary>
    /// Nothing falls straight down any more: fills from the sides, and does what has waited for that.
    /// </summary>
    public IEnumerator<Wait> EndSettling(bool finishMove)
    {
        yield return StartRoutine(SideFill.FillFromSides());
        Unsettled.AddExpectedGaps();
        Painters.Paint();
        if (Locks.AreReady)
            yield return StartRoutine(Locks.Open());
        yield return StartRoutine(ResolveCascadeStep(finishMove));
    }
}
