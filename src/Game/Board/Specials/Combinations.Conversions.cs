using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What a colour bomb does when it is swapped with another special: all sweets of the special's colour become specials
/// of its kind.
/// </summary>
public sealed partial class Combinations
{
    private IEnumerator<Wait> BombWithStripe(Swap swap)
    {
        var stripe = swap.Other(swap.CellOf(PieceKind.ColourBomb));
        if (HasChild(stripe.Piece, PieceNames.Ghost))
            yield break;
        Board.Goals.Count(OrderId.StripeWithColourBomb);
        Board.Goals.Count(OrderId.Stripe);
        BeginCombination(swap, score: 1500);
        yield return StartRoutine(ConvertSweetsLike(stripe, swap, Gift.Stripe));
    }

    private IEnumerator<Wait> BombWithWrapper(Swap swap)
    {
        var wrapper = swap.CellOf(PieceKind.Wrapper);
        if (HasChild(wrapper.Piece, PieceNames.WrapperGhost))
            yield break;
        Board.Goals.Count(OrderId.WrapperWithColourBomb);
        Board.Goals.Count(OrderId.Wrapper);
        BeginCombination(swap, score: 1500);
        yield return StartRoutine(ConvertSweetsLike(wrapper, swap, Gift.Wrapper));
    }

    private IEnumerator<Wait> BombWithWrapperPlus(Swap swap)
    {
        var wrapper = swap.CellOf(PieceKind.WrapperPlus);
        if (HasChild(wrapper.Piece, PieceNames.Ghost))
            yield break;
        Board.Goals.Count(OrderId.Wrapper);
        BeginCombination(swap);
        yield return StartRoutine(ConvertSweetsLike(wrapper, swap, Gift.WrapperPlus, Board.HoneyJars.HoneyJarsOnBoard));
    }

    /// <summary>The new rocket squares go off half a second after the two specials that were swapped.</summary>
    private IEnumerator<Wait> BombWithRockets(Swap swap)
    {
        var partner = swap.CellOf(PieceKind.RocketSquare);
        var bombCell = swap.Other(partner);
        BeginCombination(swap, score: 5000);
        yield return StartRoutine(OpenBomb(bombCell, partner));

        var sweets = SweetsNamed(partner.Piece!.Name, except: bombCell);
        SpotlightOn(sweets);
        partner.Piece!.SetKind(PieceKind.Sweet);
        yield return StartRoutine(SendTrails(sweets, TrailStart(bombCell), OverPieceFar, Gift.RocketSquare));
        Board.Spotlight.SpotlightOff();

        yield return StartRoutine(Blast(swap.Cells));
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Blast([.. sweets]));
        Board.RemoveCountBadges();
    }

    /// <summary>
    /// Turns the sweets of the partner's colour, and of the bomb's own if it has one, into specials. Only the bomb is
    /// cleared. The partner and the new specials stay on the board, until something hits them.
    /// </summary>
    /// <param name="alsoShown">Things that the spotlight shows beside the usual ones.</param>
    private IEnumerator<Wait> ConvertSweetsLike(
        Cell partner,
        Swap swap,
        Gift gift,
        params List<SceneObject>[] alsoShown
    )
    {
        var bombCell = swap.Other(partner);
        var bomb = bombCell.Piece!;
        // So the partner is not cleared.
        swap.Cells.Remove(partner);
        yield return StartRoutine(OpenBomb(bombCell, partner));

        var sweetsLikePartner = SweetsNamed(partner.Piece!.Name, except: bombCell);
        List<Cell> sweetsLikeBomb = [];
        if (HasOwnColour(bomb))
        {
            NoteOwnColour();
            sweetsLikeBomb = [.. SweetsNamed(bomb.Name, except: bombCell).Except(sweetsLikePartner)];
        }

        SpotlightOn([.. sweetsLikePartner, .. sweetsLikeBomb], alsoShown);
        yield return StartRoutine(SendTrails(sweetsLikePartner, TrailStart(bombCell), OverPieceFar, gift));
        yield return StartRoutine(SendTrails(sweetsLikeBomb, TrailStart(bombCell), OverPieceFar, gift));
        Board.Spotlight.LightUp();

        yield return StartRoutine(Blast(swap.Cells));
        Board.RemoveCountBadges();
    }

    /// <summary>Darkens the board but for the targets, the things that react to them, and those given.</summary>
    private void SpotlightOn(List<Cell> targets, params List<SceneObject>[] alsoShown) =>
        Board.Spotlight.SpotlightOn(
            targets,
            [
                Board.PretzelJars.PretzelJarsOnBoard,
                Board.Counters.CountersOnBoard,
                Board.Ovens.OvensOnBoard,
                Board.KeysAndLocks.LocksOnBoard,
                .. alsoShown,
            ]
        );

    /// <summary>The bomb swells and bursts; the board goes dark.</summary>
    private IEnumerator<Wait> OpenBomb(Cell bombCell, Cell partner)
    {
        var bomb = bombCell.Piece!;
        Board.Goals.Count(OrderId.ColourBomb);
        Defuse(bomb);
        Board.Unsettled.AddLanded(partner);
        Board.Unsettled.AddLanded(bombCell);
        bomb.Position = bomb.Position with { Z = TrailDepth };
        SwellUp(bomb, time: 0.2f);
        yield return Wait.Seconds(0.6f);

        var blast = bomb.Find(Specials.BombBlast);
        if (blast != null)
        {
            var distortion = blast.Find("distort");
            if (distortion != null)
                distortion.SetActive(false);
            // The bomb itself is hidden by the spotlight.
            blast.SetParent(bomb.Parent);
            blast.SetActive(true);
            Destroy(blast, delay: 2);
        }

        bomb.Require<SpriteView>().Enabled = false;
        StartRoutine(Board.Spotlight.DimForColourBomb());
    }

    /// <summary>Plain sweets of a name, in board order.</summary>
    private List<Cell> SweetsNamed(string name, Cell except) =>
        Grid.CellsWhere(cell =>
            cell != except && Board.Blasts.CanBombTake(cell, name, isSwapped: true) && HoldsKind(cell, PieceKind.Sweet)
        );
}
