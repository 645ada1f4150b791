using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What a freeze blast does when it is swapped with another special: it clears three columns and three rows through the
/// target. Only with a colour bomb it turns sweets into specials.
/// </summary>
public sealed partial class Combinations
{
    private IEnumerator<Wait> FreezeWithBlast(Swap swap) => ClearBands(swap, rowsDelay: 0.5f);

    private IEnumerator<Wait> FreezeWithFreeze(Swap swap) => ClearBands(swap, rowsDelay: 0.1f, withSquare: true);

    /// <summary>Clears three columns, then three rows.</summary>
    /// <param name="withSquare">A large square goes off together with the rows.</param>
    private IEnumerator<Wait> ClearBands(Swap swap, float rowsDelay, bool withSquare = false)
    {
        BeginCombination(swap);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        StartRoutine(Board.Spotlight.DimForLine());
        var isGhost = HasChild(swap.Target.Piece, PieceNames.Ghost);
        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        Board.HitAndQueue(Board.Blasts.BlastAlong(swap.Target, BlastLines.ThreeColumns), HitCause.Combination);
        yield return Wait.Seconds(rowsDelay);

        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        var cells = Board.Blasts.BlastAlong(swap.Target, BlastLines.ThreeRows);
        if (withSquare)
            cells.AddRange(
                Board.Blasts.BlastSquare(swap.Target, Blasts.LargeSquare, showsBlast: true, takesMiddle: true)
            );
        yield return StartRoutine(Blast(cells));
        Board.RemoveCountBadges();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Sweets of the bomb's colour become wrappers and stripes by turns.</summary>
    private IEnumerator<Wait> FreezeWithBomb(Swap swap)
    {
        BeginCombination(swap);
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        foreach (var swapped in swap.Cells)
        {
            Defuse(swapped.Piece!);
            Board.Unsettled.AddLanded(swapped);
        }

        StartRoutine(Board.Spotlight.DimForColourBomb());
        var sweets = SweetsNamed(bombCell.Piece!.Name, except: bombCell);
        SpotlightOn(sweets, Board.HoneyJars.HoneyJarsOnBoard);
        StartClip(BoardClips.Instance.ColourBombTrails);
        foreach (var (number, sweet) in sweets.Index())
        {
            var gift = number % 2 == 0 ? Gift.Wrapper : Gift.Stripe;
            SendTrail(sweet, TrailStart(bombCell), OverPieceFar(sweet), gift);
        }

        yield return Wait.Seconds(TrailTime);
        Board.Spotlight.SpotlightOff();
        yield return StartRoutine(Blast(swap.Cells));
        Board.RemoveCountBadges();
    }
}
