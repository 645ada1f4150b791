using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What becomes of an object whose own cell was matched, blasted or struck. The kind's row in Things says what it does then;
/// the specials are in Board.SpecialBlasts.cs.
/// </summary>
public partial class Board
{
    /// <summary>Destroys or hits the object on a cell, once in a cascade step.</summary>
    public IEnumerator<Wait> HitPiece(Cell? cell, int specialCase = 0, bool fromBlast = false,
        bool byPower = false)
    {
        if (cell is null || cell.Piece == null) yield break;
        var piece = cell.Piece;
        var kind = piece.Kind();
        // Every one of their hits counts.
        if (kind is PieceKind.PowerBreaker or PieceKind.JamSlice) StepHits.Forget(piece);
        if (!StepHits.Note(piece)) yield break;
        if (Trait.Special.Has(kind) && kind != PieceKind.RocketSquare && PositiveAreas.HasCell(cell)) AddPoints(PositiveAreas.AreaBonus);
        Sweets.CountCleared(cell, true);
        var hit = new PieceHit(cell, piece) { SpecialCase = specialCase, FromBlast = fromBlast, ByPower = byPower };
        if (RulesOf(kind).Hit?.Invoke(this, hit) is { } steps) yield return StartRoutine(steps);
    }

    /// <summary>Empties a cell and lets the column fall. The object goes back to the spares.</summary>
    /// <param name="shrinks">Else it stands until its effect covers it.</param>
    private void ClearCell(Cell cell, SceneObject? piece, bool shrinks = true)
    {
        Gravity.VacateCell(cell);
        StartRoutine(SpareSweets.RecyclePiece(piece, shrinks));
        Unsettled.AddToFall(cell.Column);
    }

    // ---- Plain sweets ----

    /// <summary>A sweet that nobody asks for bursts; an ordered one flies away first.</summary>
    internal IEnumerator<Wait>? ClearSweet(PieceHit hit)
    {
        var isBurst = !IsAskedFor(hit.Colour);
        if (isBurst && !MatchResolver.GatheredCells.Contains(hit.Cell))
        {
            AddPoints(15);
            // A colour bomb has opened before: its cell looks empty. Stripes and wrappers show a part of their own.
            var isSeen = !SleepingSweets.IsAsleep(hit.Piece) && (hit.Piece.Get<SpriteView>() is not { Enabled: false } || Specials.HasLook(hit.Piece));
            if (isSeen) ShowSplash(hit.Piece);
        }

        if (!isBurst && !Collectors.HaveTaken(hit.Piece)) return CollectThenClear(hit);
        ClearCell(hit.Cell, hit.Piece);
        return null;
    }

    /// <summary>A goal, or the boss, takes sweets of this colour.</summary>
    internal bool IsAskedFor(int colour) => !IsWon && (Goals.Orders.Contains(colour - 1) || Boss.Colours.Contains(colour));

    private IEnumerator<Wait> CollectThenClear(PieceHit hit)
    {
        // One that sleeps is on its way already.
        if (!SleepingSweets.IsAsleep(hit.Piece))
        {
            yield return Wait.Seconds(0.1f);
            if (hit.Cell.Piece != null && hit.Cell.Piece.Get<Visual>() != null) GoalFlights.SendSweet(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>The splash leaves the sweet, so that it outlives it.</summary>
    internal static void ShowSplash(SceneObject piece)
    {
        var splash = piece.Find("CandyBasicParticle");
        if (splash == null) return;
        splash.SetParent(piece.Parent);
        splash.SetActive(true);
        Destroy(splash, 2);
    }
}
