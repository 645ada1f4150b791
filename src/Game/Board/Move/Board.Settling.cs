using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the board come to rest. Whoever empties cells notes them in <see cref="Unsettled"/> and waits for
/// this: fall, cascade step for what has landed, fill from the sides, cascade step again.
/// </summary>
public partial class Board
{
    /// <summary>A landing, and the wait before things fall.</summary>
    private const float LandingTime = 0.1f;

    /// <param name="finishMove">Once the board is still, the move ends.</param>
    public IEnumerator<Wait> LetPiecesFall(bool finishMove)
    {
        if (Unsettled.FallingColumns.Count > 0)
        {
            var moves = Gravity.NoteColumnsToFall() || hasMatch;
            if (moves) yield return Wait.Seconds(LandingTime);
            Gravity.LetEverythingFall();
            Unsettled.ForgetFallen();
            if (moves) yield return Wait.Seconds(MoveTime);
        }

        if (ClosingSequence.EndIfSkipped()) yield break;

        if (Unsettled.LandedCells.Count > 0)
        {
            yield return StartRoutine(ResolveCascadeStep(false));
            // New matches have settled the board in a pass of their own.
            if (Unsettled.LandedCells.Count > 0) yield break;
        }

        yield return Wait.Seconds(0.01f);
        yield return StartRoutine(EndSettling(finishMove));
    }
}
