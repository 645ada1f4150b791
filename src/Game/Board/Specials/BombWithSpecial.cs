using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.ColourBombTrails;

namespace Pelloria.Game;

/// <summary>
/// What a colour bomb does when it is swapped with another special: all sweets of the special's colour become specials
/// of its kind. A special with a ghost in it does nothing with a bomb, so such a swap is left to plain matches.
/// </summary>
public sealed class BombWithSpecial : Combination
{
    private BombOpening Opening => field ??= Create<BombOpening>();

    internal IEnumerator<Wait> WithStripe(Swap swap)
    {
        var stripe = swap.Other(swap.CellOf(PieceKind.ColourBomb));
        if (HasChild(stripe.Piece, GhostSweets.Ghost))
            yield break;
        Board.Goals.Count(OrderId.StripeWithColourBomb);
        Board.Goals.Count(OrderId.Stripe);
        Begin(swap, score: 1500);
        yield return StartRoutine(ConvertSweetsLike(stripe, swap, Gift.Stripe));
    }

    internal IEnumerator<Wait> WithWrapper(Swap swap)
    {
        var wrapper = swap.CellOf(PieceKind.Wrapper);
        if (HasChild(wrapper.Piece, GhostSweets.WrapperGhost))
            yield break;
        Board.Goals.Count(OrderId.WrapperWithColourBomb);
        Board.Goals.Count(OrderId.Wrapper);
        Begin(swap, score: 1500);
        yield return StartRoutine(ConvertSweetsLike(wrapper, swap, Gift.Wrapper));
    }

    internal IEnumerator<Wait> WithWrapperPlus(Swap swap)
    {
        var wrapper = swap.CellOf(PieceKind.WrapperPlus);
        if (HasChild(wrapper.Piece, GhostSweets.Ghost))
            yield break;
        Board.Goals.Count(OrderId.Wrapper);
        Begin(swap);
        yield return StartRoutine(ConvertSweetsLike(wrapper, swap, Gift.WrapperPlus, Board.HoneyJars.HoneyJarsOnBoard));
    }

    /// <summary>The new rocket squares go off a moment after the two specials that were swapped.</summary>
    internal IEnumerator<Wait> WithRockets(Swap swap)
    {
        const float pauseBeforeNewSquares = 0.5f;

        var partner = swap.CellOf(PieceKind.RocketSquare);
        var bombCell = swap.Other(partner);
        Begin(swap, score: 5000);
        yield return StartRoutine(Opening.Open(bombCell, partner));
        var sweets = SweetsNamed(partner.Piece!.Name, except: bombCell);
        Board.ColourBombTrails.Light(sweets);
        partner.Piece!.SetKind(PieceKind.Sweet);
        yield return StartRoutine(SendGifts(sweets, bombCell, Gift.RocketSquare));

        Board.Spotlight.SpotlightOff();
        yield return StartRoutine(Blast(swap.Cells));
        yield return Wait.Seconds(pauseBeforeNewSquares);
        yield return StartRoutine(Blast([.. sweets]));
        SweetBadge.RemoveAll(Grid);
    }

    /// <summary>Sweets of the bomb's colour become wrappers and stripes by turns.</summary>
    internal IEnumerator<Wait> WithFreeze(Swap swap)
    {
        Begin(swap);
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        foreach (var swapped in swap.Cells)
        {
            SwappedBomb.Defuse(swapped.Piece!);
            Board.Unsettled.AddLanded(swapped);
        }

        StartRoutine(Board.Dimming.DimForColourBomb());
        var sweets = SweetsNamed(bombCell.Piece!.Name, except: bombCell);
        Board.ColourBombTrails.Light(sweets, Board.HoneyJars.HoneyJarsOnBoard);
        StartClip(BoardClips.Instance.ColourBombTrails);
        foreach (var (number, sweet) in sweets.Index())
        {
            var gift = number % 2 == 0 ? Gift.Wrapper : Gift.Stripe;
            Board.ColourBombTrails.Send(sweet, StartOver(bombCell), FarOverPiece(sweet), gift);
        }

        yield return Wait.Seconds(TrailTime);
        Board.Spotlight.SpotlightOff();
        yield return StartRoutine(Blast(swap.Cells));
        SweetBadge.RemoveAll(Grid);
    }

    /// <summary>
    /// Turns the sweets of the partner's colour, and of the bomb's own if it has one, into specials. Only the bomb is
    /// cleared. The partner and the new specials stay on the board, until something hits them.
    /// </summary>
    /// <param name="alsoLit">Things that the spotlight shows beside the usual ones.</param>
    private IEnumerator<Wait> ConvertSweetsLike(Cell partner, Swap swap, Gift gift, params List<SceneObject>[] alsoLit)
    {
        var bombCell = swap.Other(partner);
        var bomb = bombCell.Piece!;
        // So the partner is not cleared.
        swap.Cells.Remove(partner);
        yield return StartRoutine(Opening.Open(bombCell, partner));
        var sweetsLikePartner = SweetsNamed(partner.Piece!.Name, except: bombCell);
        List<Cell> sweetsLikeBomb = [];
        if (SwappedBomb.HasOwnColour(bomb))
        {
            BombSettings.NoteTwoColoursCleared();
            sweetsLikeBomb = [.. SweetsNamed(bomb.Name, except: bombCell).Except(sweetsLikePartner)];
        }

        Board.ColourBombTrails.Light([.. sweetsLikePartner, .. sweetsLikeBomb], alsoLit);
        yield return StartRoutine(SendGifts(sweetsLikePartner, bombCell, gift));
        yield return StartRoutine(SendGifts(sweetsLikeBomb, bombCell, gift));
        Board.Dimming.LightUp();
        yield return StartRoutine(Blast(swap.Cells));
        SweetBadge.RemoveAll(Grid);
    }

    private IEnumerator<Wait> SendGifts(List<Cell> sweets, Cell bombCell, Gift gift) =>
        Board.ColourBombTrails.SendAll(sweets, StartOver(bombCell), FarOverPiece, gift);

    /// <summary>Plain sweets of a name, in board order.</summary>
    private List<Cell> SweetsNamed(string name, Cell except) =>
        Grid.CellsWhere(cell =>
            cell != except
            && ColourBombTargets.CanBombTake(cell, name, isSwapped: true)
            && HoldsKind(cell, PieceKind.Sweet)
        );
}
