using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What all combinations of two swapped specials have in common: how they begin, swell and clear cells.
/// </summary>
public abstract class Combination : BoardPart
{
    /// <summary>The girl cheers, and the swap is neither undone nor searched for plain matches.</summary>
    protected void BeginCombination(Swap swap, int score = 0)
    {
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnCombination();
        if (score > 0)
            AddPoints(score);
        swap.UseUp();
    }

    /// <summary>
    /// What is left on the board looks as before: sweets that were hidden for the show, but not cleared, are seen
    /// again.
    /// </summary>
    protected void EndCombination() => SweetBadge.RemoveAllAndShowSweets(Grid);

    /// <summary>The swap counts for these orders of the level, once for each.</summary>
    protected void CountFor(params ReadOnlySpan<int> orders)
    {
        foreach (var order in orders)
            Board.Goals.CountCollected(order);
    }

    /// <summary>Clears cells as a blast does: what stands beside them is not hit.</summary>
    /// <param name="cause">If it is left out, <see cref="HitCause.Combination"/>.</param>
    protected IEnumerator<Wait> Blast(List<Cell> cells, HitCause? cause = null)
    {
        Board.HitAndQueue(cells, cause ?? HitCause.Combination);
        yield return StartRoutine(ClearQueuedCells());
    }

    /// <summary>Neither of the two goes off once more when it is cleared.</summary>
    protected static void DefuseBoth(Swap swap)
    {
        foreach (var cell in (Cell[])[swap.Start, swap.Target])
            if (cell.Piece != null)
                cell.Piece.SetKind(PieceKind.Sweet);
    }

    /// <summary>Clears three columns, and then three rows.</summary>
    /// <param name="columnsAround">The cell in the middle one of the columns.</param>
    /// <param name="rowsAround">That of the rows.</param>
    /// <param name="rowsDelay">Seconds from the columns to the rows.</param>
    /// <param name="withSquare">A large square goes off together with the rows.</param>
    protected IEnumerator<Wait> BlastBands(
        Cell columnsAround,
        Cell rowsAround,
        float rowsDelay = 0.5f,
        bool withSquare = false
    )
    {
        const float pauseAfterBlast = 0.1f;

        var isGhost = GhostFigure.IsOn(columnsAround.Piece);
        Board.BlastSounds.PlayLine(isGhost);
        Board.HitAndQueue(Board.LineBlast.Fire(columnsAround, BlastLines.ThreeColumns), HitCause.Combination);
        yield return Wait.Seconds(rowsDelay);

        Board.BlastSounds.PlayLine(isGhost);
        var cells = Board.LineBlast.Fire(rowsAround, BlastLines.ThreeRows);
        if (withSquare)
            cells.AddRange(Board.SquareBlast.Fire(rowsAround, SquareBlast.Large));
        yield return StartRoutine(Blast(cells));
        EndCombination();
        yield return Wait.Seconds(pauseAfterBlast);
    }

    // ---- What is seen ----

    /// <summary>A special swells and trembles before it goes off.</summary>
    protected void SwellUp(SceneObject piece, float time = 0.2f)
    {
        PlaySound(BoardClips.Instance.ComboShake);
        var swelling = new TweenArgs
        {
            X = 2,
            Y = 2,
            Time = time,
            Ease = Ease.OutCirc,
        };
        Tween.ScaleTo(piece, swelling);
        var trembling = new TweenArgs
        {
            X = 0.15f,
            Y = 0.15f,
            Delay = 0.1f,
            Speed = 0.3f,
            Ease = Ease.OutCirc,
        };
        Tween.ShakePosition(piece, trembling);
    }

    /// <summary>Shows a copy of the special, which swells above the dimmed board and goes.</summary>
    protected IEnumerator<Wait> ShowEnlarged(SceneObject special)
    {
        const float inFrontOfSpecial = 0.1f,
            timeBeforeDark = 0.2f,
            timeToSeeSwelling = 0.6f;

        var copy = special.Copy(Object, keepWorldTransform: true);
        copy.SetLayer(LitLayer, withChildren: true);
        copy.Position = special.Position - new Vector3(0, 0, inFrontOfSpecial);
        yield return Wait.Seconds(timeBeforeDark);
        StartRoutine(Board.Dimming.DimForCombination());
        SwellUp(copy);
        yield return Wait.Seconds(timeToSeeSwelling);
        Destroy(copy);
    }
}
