using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What each special sweet does when it is cleared: it blasts other cells. These are cleared one after the other, and a
/// special among them blasts before the next cell is cleared. Colour bombs are in Board.ColourBombBlast.cs.
/// </summary>
public partial class Board
{
    /// <summary>Points for the special itself. What its blast clears brings more.</summary>
    private const int StripePoints = 150,
        WrapperPoints = 250,
        WrapperPlusPoints = 500;

    internal IEnumerator<Wait> BlastStripe(PieceHit hit, BlastLines lines)
    {
        Goals.Count(OrderId.Stripe);
        AddPoints(StripePoints);
        CountBlast(hit.Cell);
        Blasts.PlayStripeSound(hit.Piece);
        return HitBlasted(hit.Cell, Blasts.BlastAlong(hit.Cell, lines));
    }

    internal IEnumerator<Wait> BlastWrapper(PieceHit hit)
    {
        Goals.Count(OrderId.Wrapper);
        AddPoints(WrapperPoints);
        CountBlast(hit.Cell);
        Blasts.PlayBlastSound(isStripe: false, isGhost: false);
        return HitBlasted(
            hit.Cell,
            Blasts.BlastSquare(hit.Cell, Blasts.SmallSquare, showsBlast: true, takesMiddle: true)
        );
    }

    internal IEnumerator<Wait> BlastCross(PieceHit hit)
    {
        CountBlast(hit.Cell);
        return HitBlasted(hit.Cell, Blasts.BlastAlong(hit.Cell, BlastLines.Diagonals));
    }

    internal IEnumerator<Wait> BlastWrapperPlus(PieceHit hit)
    {
        AddPoints(WrapperPlusPoints);
        CountBlast(hit.Cell);
        Blasts.PlayStripeSound(hit.Piece);
        return HitBlasted(hit.Cell, Blasts.BlastAlong(hit.Cell, BlastLines.RowAndColumn));
    }

    /// <summary>
    /// The cells of this blast are not cleared here: they join those that <see cref="ClearQueuedCells"/> is clearing.
    /// </summary>
    internal void BlastFreeze(PieceHit hit)
    {
        const float aboveBoard = 2.57f;
        var cell = hit.Cell;
        Blasts.PlayStripeSound(hit.Piece);
        List<Cell> cells =
        [
            .. Blasts.BlastAlong(cell, BlastLines.RowAndColumn),
            .. Blasts.BlastSquare(cell, Blasts.SmallSquare, showsBlast: false, takesMiddle: true),
        ];
        Blasts.PlayWrapperSound(hit.Piece);
        var place = cell.Tile.Position - new Vector3(0, 0, aboveBoard);
        ParticleSpawner.ParticlePool.Spawn("soda_blast_boost", position: place);

        HitAndQueue(cells);
        hit.Piece.LocalScale = Vector3.One;
        ClearCell(cell, hit.Piece);
    }

    /// <summary>
    /// Takes one off the sweets of the special's colour. It was counted when it was made, and will be again when its
    /// cell is cleared.
    /// </summary>
    private void CountBlast(Cell cell)
    {
        Sweets.CountCleared(cell, increase: false);
        Sweets.CountLanded(cell);
    }

    /// <summary>
    /// Clears the cells of a blast. The special itself is the first of them, and a plain sweet by now.
    /// </summary>
    private IEnumerator<Wait> HitBlasted(Cell origin, List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            // The special was hit to set it off. That must not keep it from being cleared.
            if (origin.Piece != null)
                StepHits.Forget(origin.Piece);
            yield return StartRoutine(HitPiece(cell, fromBlast: true));
            Unsettled.AddToFall(cell.Column);
        }
    }

    // ---- Colour bomb ----

    internal IEnumerator<Wait> BlastColourBomb(PieceHit hit)
    {
        var bomb = hit.Cell;
        Goals.Count(OrderId.ColourBomb);
        CountBlast(bomb);
        List<Cell> targets = [],
            hitCells = [];
        // Of two that were swapped, their combination does the work.
        if (!Combinations.IsBombWithBomb)
        {
            StartClip(BoardClips.Instance.ColourBombTrails);
            if (LevelScreen.Instance != null && LevelScreen.Instance.IsPowerInUse)
                ChooseBombColour(hit);
            targets = Blasts.TakeColourOf(bomb, hitCells);
            var from = hit.Piece.Position - Vector3.UnitZ;
            foreach (var target in targets)
                if (target.Piece != null)
                    Combinations.SendTrail(target, from, target.Piece.Position with { Z = from.Z });
            AddPoints(50 * targets.Count);
            yield return Wait.Seconds(1.2f);
            Blasts.HitAll(hitCells);
        }

        StepHits.Forget(hit.Piece);
        foreach (var target in targets)
        {
            if (target == bomb)
                continue;
            yield return StartRoutine(HitPiece(target, fromBlast: true));
            Unsettled.AddToFall(target.Column);
        }

        // A target's blast may have taken the bomb already.
        if (bomb.Piece == hit.Piece)
            ClearCell(bomb, hit.Piece);
    }

    /// <summary>
    /// A bomb that a power fires takes a colour that the level asks for, if there is one on the board.
    /// </summary>
    private void ChooseBombColour(PieceHit hit)
    {
        var wanted = WantedColours(hit.Colour);
        if (wanted.Count == 0)
            return;
        ShuffleList(wanted);
        // The lowest row with such a sweet decides.
        foreach (var row in Grid.Rows)
            if (row.Find(IsWanted) is { } found)
                hit.Piece.Name = found.Piece!.Name + PieceNames.BombMarker;

        bool IsWanted(Cell cell)
        {
            if (cell.Code != CellCode.Plain || !HoldsKind(cell, PieceKind.Sweet))
                return false;
            var colour = cell.Piece!.Colour();
            // The list may hold colours or orders: both are tried.
            return colour == wanted[0] || (Goals.Orders.Count > 0 && colour == wanted[0] + 1);
        }
    }

    /// <summary>
    /// Colours that rings or the boss ask for, or else orders. Orders are one below the colour of their sweet.
    /// </summary>
    private List<int> WantedColours(int bombColour)
    {
        if (Rings.ColoursInRings.Count > 0)
            return ColoursOfRings(Rings.ColoursInRings, Rings.AllRings, OrderId.Ring, bombColour);
        if (BigBombRings.ColoursInBigBombRings.Count > 0)
            return ColoursOfRings(
                BigBombRings.ColoursInBigBombRings,
                BigBombRings.AllBigBombRings,
                OrderId.BigBombRing,
                bombColour
            );
        if (Boss.Colours.Count > 0)
            return [.. Boss.Colours];
        return IceBags.ColoursOnBoard.Count > 0 ? [.. IceBags.ColoursOnBoard] : [.. Goals.Orders];
    }

    /// <summary>
    /// Each colour as often as there are open rings for the bomb's own colour, if the level asks for rings.
    /// </summary>
    private List<int> ColoursOfRings(List<int> colours, List<Ring> rings, int order, int bombColour)
    {
        if (!Goals.Orders.Contains(order))
            return [];
        var open = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, open))];
    }
}
