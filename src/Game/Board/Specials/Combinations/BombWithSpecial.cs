using Pelloria.Engine;
using Gift = Pelloria.Game.ColourBombTrails.Gift;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb that is swapped with a stripe, a wrapper or a wrapper-plus: all sweets of that special's colour become
/// specials of its kind.
/// </summary>
public sealed class BombWithSpecial : Combination
{
    /// <param name="Gift">What the sweets become.</param>
    /// <param name="Orders">What the swap counts for, by <see cref="OrderId"/>.</param>
    private sealed record PartnerRule(Gift Gift, int[] Orders, int Score = 0)
    {
        /// <summary>The spotlight on the sweets also shows the honey jars.</summary>
        internal bool LightsHoneyJars { get; init; }
    }

    private static readonly PartnerRule Stripe = new(
        Gift.Stripe,
        [OrderId.StripeWithColourBomb, OrderId.Stripe],
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        Score: 1500
    );

    private static readonly PartnerRule Wrapper = new(
        Gift.Wrapper,
        [OrderId.WrapperWithColourBomb, OrderId.Wrapper],
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        Score: 1500
    );

    private static readonly PartnerRule WrapperPlus = new(Gift.WrapperPlus, [OrderId.Wrapper])
    {
        LightsHoneyJars = true,
    };

    private BombOpening Opening => field ??= Create<BombOpening>();

    internal IEnumerator<Wait> WithStripe(Swap swap) => Play(swap, Stripe);

    internal IEnumerator<Wait> WithWrapper(Swap swap) => Play(swap, Wrapper);

    internal IEnumerator<Wait> WithWrapperPlus(Swap swap) => Play(swap, WrapperPlus);

    private IEnumerator<Wait> Play(Swap swap, PartnerRule rule)
    {
        var bombCell = swap.CellOf(PieceKind.ColourBomb);
        var partner = swap.Other(bombCell);
        // A special with a ghost in it does nothing with a bomb: the two change back, unless a wrapper-plus matches.
        if (GhostFigure.IsOn(partner.Piece))
            yield break;
        CountFor(rule.Orders);
        BeginCombination(swap, rule.Score);

        var bomb = bombCell.Piece!;
        yield return StartRoutine(Opening.Open(bombCell, partner));
        var sweetsLikePartner = Board.ColourBombTargets.FindPlainSweets(partner.Piece!.Name, except: bombCell);
        var sweetsLikeBomb = FindSweetsOfBombColour(bomb, bombCell).Except(sweetsLikePartner).ToList();
        List<SceneObject>[] alsoLit = rule.LightsHoneyJars ? [Board.HoneyJars.HoneyJarsOnBoard] : [];
        Board.ColourBombTrails.Light([.. sweetsLikePartner, .. sweetsLikeBomb], alsoLit);

        yield return StartRoutine(Board.ColourBombTrails.SendGifts(sweetsLikePartner, bombCell, rule.Gift));
        yield return StartRoutine(Board.ColourBombTrails.SendGifts(sweetsLikeBomb, bombCell, rule.Gift));
        Board.Dimming.LightUp();
        // The partner and the new specials stay on the board, until something hits them.
        yield return StartRoutine(Blast([bombCell]));
        EndCombination();
    }

    /// <summary>
    /// Only a bomb with a colour of its own would turn these into specials, too. Nothing makes such a bomb.
    /// </summary>
    private List<Cell> FindSweetsOfBombColour(SceneObject bomb, Cell bombCell)
    {
        if (!ColourBombs.HasOwnColour(bomb))
            return [];
        BombSettings.RecordTwoColoursStruck();
        return Board.ColourBombTargets.FindPlainSweets(bomb.Name, except: bombCell);
    }
}
