using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hits an object because its own cell was matched, blasted or struck. What happens then stands in the rules of its
/// kind, in the folder Things; those of plain sweets are here, those of specials in <see cref="SpecialBlasts"/>.
/// </summary>
public partial class Board
{
    /// <summary>Hits the object on a cell, once in a cascade step. Most objects are destroyed by that.</summary>
    public IEnumerator<Wait> HitPiece(Cell? cell, bool fromBlast = false, bool byPower = false)
    {
        if (cell is null || cell.Piece == null)
            yield break;
        var piece = cell.Piece;
        var kind = piece.Kind();
        // Several hits in one step count for these.
        if (kind is PieceKind.PowerBreaker or PieceKind.JamSlice)
            StepHits.Forget(piece);
        if (!StepHits.Note(piece))
            yield break;
        if (Trait.Special.Has(kind) && kind != PieceKind.RocketSquare && PositiveAreas.HasCell(cell))
            AddPoints(PositiveAreas.AreaBonus);
        SweetCounts.CountCleared(cell);
        var hit = new PieceHit(cell, piece) { FromBlast = fromBlast, ByPower = byPower };
        if (RulesOf(kind).Hit?.Invoke(this, hit) is { } steps)
            yield return StartRoutine(steps);
    }

    /// <summary>Empties a cell and lets its column fall. The object is kept, to come in again as a new sweet.</summary>
    /// <param name="shrinks">The object is seen to shrink. Otherwise it goes at once, behind an effect of its
    /// own.</param>
    private void ClearCell(Cell cell, SceneObject? piece, bool shrinks = true)
    {
        Gravity.VacateCell(cell);
        StartRoutine(SpareSweets.RecyclePiece(piece, shrinks));
        Unsettled.AddToFall(cell.Column);
    }

    // ---- Plain sweets ----

    /// <summary>A sweet that nobody asks for bursts at once; an ordered one flies away first.</summary>
    /// <returns>The steps of the flight, which the caller runs; null if the sweet is cleared already.</returns>
    internal IEnumerator<Wait>? ClearSweet(PieceHit hit)
    {
        const int points = 15;
        var isAskedFor = IsAskedFor(hit.Colour);
        if (isAskedFor && !Collectors.WasJar(hit.Piece))
            return CollectThenClear(hit);

        // Sweets that are drawn together into a special don't burst.
        if (!isAskedFor && !GatheredSweets.WasGathered(hit.Cell))
        {
            AddPoints(points);
            if (IsShown(hit.Piece))
                ShowSplash(hit.Piece);
        }

        ClearCell(hit.Cell, hit.Piece);
        return null;
    }

    /// <summary>
    /// False for a colour bomb that has opened, and for a sweet that has left with the blast. Stripes and wrappers are
    /// shown by a part of their own.
    /// </summary>
    private static bool IsShown(SceneObject piece)
    {
        var showsOwnPicture = piece.Get<SpriteView>() is not { Enabled: false };
        return !SleepingSweets.IsAsleep(piece) && (showsOwnPicture || SpecialLooks.AreOn(piece));
    }

    /// <summary>A goal, or the boss, takes sweets of this colour.</summary>
    internal bool IsAskedFor(int colour) =>
        !IsWon && (OpenOrders.Has(OrderId.Sweet1 + colour - 1) || Boss.Colours.Contains(colour));

    private IEnumerator<Wait> CollectThenClear(PieceHit hit)
    {
        const float timeBeforeFlight = 0.1f;
        // A sleeping sweet is on its way already.
        if (!SleepingSweets.IsAsleep(hit.Piece))
        {
            yield return Wait.Seconds(timeBeforeFlight);
            if (hit.Cell.Piece != null && hit.Cell.Piece.Get<Visual>() != null)
                SweetFlights.Send(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>The sweet bursts. Its splash becomes a part of the board, because the sweet itself goes.</summary>
    internal static void ShowSplash(SceneObject piece)
    {
        var splash = piece.Find(CellMaker.Splash);
        if (splash == null)
            return;
        splash.SetParent(piece.Parent);
        splash.SetActive(true);
        Destroy(splash, 2);
    }
}
