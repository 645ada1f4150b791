using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hits an object because its own cell was matched, blasted or struck. What happens then stands in the rules of its
/// kind, in the folder Things.
/// </summary>
public partial class Board
{
    /// <summary>
    /// Hits the object on a cell. Most objects take one hit in a cascade step, and are destroyed by it.
    /// </summary>
    public IEnumerator<Wait> HitPiece(Cell? cell, bool fromSingleSpecial = false, bool byHammer = false)
    {
        if (cell is null || cell.Piece == null)
            yield break;
        var piece = cell.Piece;
        var kind = piece.Kind();
        var isFirstHit = StepHits.TryAdd(piece);
        if (!isFirstHit && !Trait.TakesEveryHit.Has(kind))
            yield break;

        // A rocket square fires only after the next fall.
        var goesOffNow = Trait.Special.Has(kind) && kind != PieceKind.RocketSquare;
        if (goesOffNow && PositiveAreas.Contains(cell))
            AddPoints(PositiveAreas.AreaBonus);
        SweetCounts.CountCleared(cell);
        var hit = new PieceHit(cell, piece) { FromSingleSpecial = fromSingleSpecial, ByHammer = byHammer };
        if (ThingKinds.RulesOf(kind).Hit?.Invoke(this, hit) is { } steps)
            yield return StartRoutine(steps);
    }

    /// <summary>
    /// For objects to which something else, such as a match beside them, does the same as their own match.
    /// </summary>
    internal IEnumerator<Wait> HitAsMatched(PieceHit hit)
    {
        // The hit that has led here was noted already, and HitPiece would leave the object alone.
        StepHits.Remove(hit.Piece);
        return HitPiece(hit.Cell);
    }

    /// <summary>Empties a cell and lets its column fall. The object is kept, to come in again as a new sweet.</summary>
    /// <param name="shrinks">The object is seen to shrink. Otherwise it goes at once, behind an effect of its
    /// own.</param>
    internal void ClearCell(Cell cell, SceneObject? piece, bool shrinks = true)
    {
        Gravity.VacateCell(cell);
        StartRoutine(SweetRecycler.Recycle(piece, shrinks));
        Unsettled.AddToFall(cell.Column);
    }

    /// <summary>The sweet bursts. Its splash becomes a part of the board, because the sweet itself goes.</summary>
    internal static void ShowSplash(SceneObject piece)
    {
        var splash = piece.Find(SweetMaker.Splash);
        if (splash == null)
            return;
        splash.SetParent(piece.Parent);
        splash.SetActive(true);
        Destroy(splash, 2);
    }
}
