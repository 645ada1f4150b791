using Pelloria.Engine;
using Gift = Pelloria.Game.ColourBombTrails.Gift;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb that is swapped with a rocket square or a freeze blast. Sweets become specials, as with other partners
/// (<see cref="BombWithSpecial"/>), but here both of the swapped pieces are cleared, without blasts of their own.
/// </summary>
public sealed class BombWithOthers : Combination
{
    private BombOpening Opening => field ??= Create<BombOpening>();

    /// <summary>
    /// Sweets of the square's colour become rocket squares, which are hit a moment after the swapped pair is cleared.
    /// </summary>
    internal IEnumerator<Wait> WithRockets(Swap swap)
    {
        const float pauseBeforeNewSquares = 0.5f;

        var partner = swap.CellOf(PieceKind.RocketSquare);
        var bombCell = swap.Other(partner);
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        BeginCombination(swap, score: 5000);
        yield return StartRoutine(Opening.Open(bombCell, partner));
        var sweets = Board.ColourBombTargets.FindPlainSweets(partner.Piece!.Name, except: bombCell);
        Board.ColourBombTrails.Light(sweets);
        // The square is cleared with the bomb, and must not fire then. It is none of the sweets above: as a square, it
        // was not found among them.
        partner.Piece!.SetKind(PieceKind.Sweet);
        yield return StartRoutine(Board.ColourBombTrails.SendGifts(sweets, bombCell, Gift.RocketSquare));

        Board.Spotlight.TurnOff();
        yield return StartRoutine(Blast(swap.Cells));
        yield return Wait.Seconds(pauseBeforeNewSquares);
        yield return StartRoutine(Blast([.. sweets]));
        EndCombination();
    }

    /// <summary>Sweets of the bomb's colour become wrappers and stripes by turns.</summary>
    internal IEnumerator<Wait> WithFreeze(Swap swap)
    {
        BeginCombination(swap);
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        foreach (var swapped in swap.Cells)
        {
            ColourBombs.Defuse(swapped.Piece!);
            Board.Unsettled.AddLanded(swapped);
        }

        StartRoutine(Board.Dimming.DimForColourBomb());
        var sweets = Board.ColourBombTargets.FindPlainSweets(bombCell.Piece!.Name, except: bombCell);
        Board.ColourBombTrails.Light(sweets, Board.HoneyJars.HoneyJarsOnBoard);
        PlaySound(BoardClips.Instance.ColourBombTrails);
        foreach (var (number, sweet) in sweets.Index())
        {
            var gift = number % 2 == 0 ? Gift.Wrapper : Gift.Stripe;
            Board.ColourBombTrails.SendGift(sweet, bombCell, gift);
        }

        yield return Wait.Seconds(ColourBombTrails.TrailTime);
        Board.Dimming.LightUp();
        yield return StartRoutine(Blast(swap.Cells));
        EndCombination();
    }
}
