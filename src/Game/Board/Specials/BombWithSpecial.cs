using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.ColourBombTrails;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb that is swapped with a stripe, a wrapper or a wrapper-plus: all sweets of that special's colour become
/// specials of its kind.
/// </summary>
public sealed class BombWithSpecial : Combination
{
    /// <param name="Gift">What the sweets become.</param>
    /// <param name="Orders">What the swap counts for, by <see cref="OrderId"/>.</param>
    private sealed record PartnerRule(Gift Gift, int[] Orders, int Score = 0);

    private static readonly PartnerRule Stripe = new(
        Gift.Stripe,
        [OrderId.StripeWithColourBomb, OrderId.Stripe],
        Score: 1500
    );

    private static readonly PartnerRule Wrapper = new(
        Gift.Wrapper,
        [OrderId.WrapperWithColourBomb, OrderId.Wrapper],
        Score: 1500
    );

    private static readonly PartnerRule WrapperPlus = new(Gift.WrapperPlus, [OrderId.Wrapper]);

    private BombOpening Opening => field ??= Create<BombOpening>();

    internal IEnumerator<Wait> WithStripe(Swap swap) => Play(swap, Stripe);

    internal IEnumerator<Wait> WithWrapper(Swap swap) => Play(swap, Wrapper);

    internal IEnumerator<Wait> WithWrapperPlus(Swap swap) =>
        Play(swap, WrapperPlus, alsoLit: Board.HoneyJars.HoneyJarsOnBoard);

    /// <param name="alsoLit">Things that the spotlight shows beside the usual ones.</param>
    private IEnumerator<Wait> Play(Swap swap, PartnerRule rule, params List<SceneObject>[] alsoLit)
    {
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        var partner = swap.Other(bombCell);
        // A special with a ghost in it does nothing with a bomb: such a swap is left to plain matches.
        if (GhostFigure.IsOn(partner.Piece))
            yield break;
        foreach (var order in rule.Orders)
            Board.Goals.Count(order);
        Begin(swap, rule.Score);

        var bomb = bombCell.Piece!;
        yield return StartRoutine(Opening.Open(bombCell, partner));
        var sweetsLikePartner = Board.ColourBombTargets.PlainSweetsNamed(partner.Piece!.Name, except: bombCell);
        List<Cell> sweetsLikeBomb = [];
        if (SwappedBomb.HasOwnColour(bomb))
        {
            BombSettings.NoteTwoColoursCleared();
            var alike = Board.ColourBombTargets.PlainSweetsNamed(bomb.Name, except: bombCell);
            sweetsLikeBomb = [.. alike.Except(sweetsLikePartner)];
        }

        Board.ColourBombTrails.Light([.. sweetsLikePartner, .. sweetsLikeBomb], alsoLit);
        yield return StartRoutine(SendGifts(sweetsLikePartner));
        yield return StartRoutine(SendGifts(sweetsLikeBomb));
        Board.Dimming.LightUp();
        // The partner and the new specials stay on the board, until something hits them.
        yield return StartRoutine(Blast([bombCell]));
        SweetBadge.RemoveAll(Grid);

        IEnumerator<Wait> SendGifts(List<Cell> sweets) =>
            Board.ColourBombTrails.SendAll(sweets, StartOver(bombCell), FarOverPiece, rule.Gift);
    }
}
