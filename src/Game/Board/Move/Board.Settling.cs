using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the board come to rest. Whoever has emptied cells notes their columns in <see cref="Unsettled"/> and waits for
/// this: objects fall, what has landed makes new matches, gaps are filled from the sides, and again what has landed
/// makes new matches.
/// </summary>
/// <remarks>
/// These methods call each other until nothing moves any more: after each fall comes a step of the cascade
/// (<see cref="ResolveCascadeStep"/>), and a step that has cleared anything lets the board fall again.
/// </remarks>
public partial class Board
{
    /// <param name="finishMove">The move ends once the board is still.</param>
    public IEnumerator<Wait> LetPiecesFall(bool finishMove)
    {
        if (Unsettled.FallingColumns.Count > 0)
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

        if (ClosingSequence.EndIfSkipped())
            yield break;

        if (Unsettled.LandedCells.Count > 0)
        {
            yield return StartRoutine(ResolveCascadeStep(finishMove: false));
            // Something has landed since then: whoever let it fall also lets the board settle.
            if (Unsettled.LandedCells.Count > 0)
                yield break;
        }

        yield return Wait.Seconds(0.01f);
        yield return StartRoutine(EndSettling(finishMove));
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
