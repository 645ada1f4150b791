using static Pelloria.Game.Board;
using static Pelloria.Game.SpecialForms;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// The rules of the specials that players make by matching sweets, such as the stripe, which clears a line: what they
/// are like, and how levels place and order them. <see cref="SpecialBlasts"/> says what happens when one goes off, and
/// <see cref="RareSpecials"/> has those that no match makes.
/// </summary>
/// <remarks>
/// The texts are names of pictures: of the special in the level editor, and of the icons of orders. Some are older than
/// the names of the specials: "butterfly" is the colour bomb, "objGranade" the wrapper.
/// </remarks>
internal static class SpecialSweets
{
    internal const Trait PowerfulSweet = Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial;

    private const Trait RocketSquareTraits = Swappable | Matchable | MatchedAfterSwap | Special | Taken | RocketSpecial;

    /// <summary>
    /// The ids in levels of specials in colour 1. Three kinds take turns: after those of colour 1 come a stripe to the
    /// side, a stripe up and a wrapper of colour 2, and so on.
    /// </summary>
    private const int StripesSide = LevelId.ColouredSpecials,
        StripesUp = LevelId.ColouredSpecials + 1,
        Wrappers = LevelId.ColouredSpecials + 2,
        IdsPerColour = 3;

    /// <summary>Clears its column.</summary>
    internal static ThingRules StripeUpRules => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastStripe(hit, BlastLines.Column),
        Picture = PieceLook.Coloured("_Stripe_Up", isThemed: true),
        Forms =
        [
            InColourOfSweet(
                LevelId.StripeUp, "Candy_6_Stripe_Up", SpecialType.StripeUp,
                InGroups(FromTopId.StripeUp), FromTopKind.Several(FromTopId.SeveralStripesUp)
            ),
            InEachColour(
                StripesUp, "Candy_{c}_Stripe_Up", SpecialType.StripeUp,
                FromTopId.StripesUpOfColour, idStep: IdsPerColour
            ),
        ],
        Orders =
        [
            SweetCounts.MakeOrder(OrderId.Stripe, "objArrow"),
            SweetCounts.MakeOrder(OrderId.StripeWithWrapper, "Stripe-+-Blast"),
            SweetCounts.MakeOrder(OrderId.StripeWithColourBomb, "Stripe-+-Rainbow"),
            SweetCounts.MakeOrder(OrderId.StripeWithSpecial, "Stripe-+-Special"),
        ],
    };

    /// <summary>Clears its row.</summary>
    internal static ThingRules StripeSideRules => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastStripe(hit, BlastLines.Row),
        Picture = PieceLook.Coloured("_Stripe_Side", isThemed: true),
        Forms =
        [
            InColourOfSweet(
                LevelId.StripeSide, "Candy_6_Stripe_Side", SpecialType.StripeSide,
                InGroups(FromTopId.StripeSide), FromTopKind.Several(FromTopId.SeveralStripesSide)
            ),
            InEachColour(
                StripesSide, "Candy_{c}_Stripe_Side", SpecialType.StripeSide,
                FromTopId.StripesSideOfColour, idStep: IdsPerColour
            ),
        ],
    };

    /// <summary>Clears the cells around it.</summary>
    internal static ThingRules WrapperRules => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastWrapper(hit),
        Picture = PieceLook.Coloured("_Wrapper"),
        Forms =
        [
            InColourOfSweet(
                LevelId.WrapperL, "Candy_6_Wrapper", SpecialType.Wrapper,
                FromTopKind.One(FromTopId.Wrapper), FromTopKind.Several(FromTopId.SeveralWrappers)
            ),
            InColourOfSweet(LevelId.WrapperT, "Candy_5_Wrapper", SpecialType.Wrapper),
            InEachColour(
                Wrappers, "Candy_{c}_Wrapper", SpecialType.Wrapper,
                FromTopId.WrappersOfColour, idStep: IdsPerColour
            ),
        ],
        Orders =
        [
            SweetCounts.MakeOrder(OrderId.Wrapper, "objGranade"),
            SweetCounts.MakeOrder(OrderId.WrapperWithWrapper, "Blast-+-Blast"),
            SweetCounts.MakeOrder(OrderId.WrapperWithColourBomb, "Blast-+-Rainbow"),
            SweetCounts.MakeOrder(OrderId.WrapperWithSpecial, "Blast-+-Special"),
        ],
    };

    /// <summary>Is swapped with a sweet, and clears all sweets of that colour.</summary>
    internal static ThingRules ColourBombRules => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.ColourBombBlast.Blast(hit),
        Picture = (_, _) => null,
        Forms =
        [
            InColourOfSweet(
                LevelId.ColourBomb, "butterflyMain", SpecialType.ColourBomb,
                FromTopKind.One(FromTopId.ColourBomb), FromTopKind.Several(FromTopId.SeveralColourBombs)
            ),
        ],
        Orders =
        [
            SweetCounts.MakeOrder(OrderId.ColourBomb, "butterfly"),
            SweetCounts.MakeOrder(OrderId.ColourBombWithColourBomb, "Rainbow-+-Rainbow"),
            SweetCounts.MakeOrder(OrderId.ColourBombWithSpecial, "Rainbow-+-Special"),
        ],
    };

    /// <summary>Fires small rockets, see <see cref="RocketSquares"/>.</summary>
    internal static ThingRules RocketSquareRules => new(RocketSquareTraits)
    {
        Hit = (board, hit) => board.RocketSquares.Hit(hit.Piece),
        Forms =
        [
            InColourOfSweet(
                LevelId.RocketSquare, "Candy_6_SqM", SpecialType.RocketSquare,
                InGroups(FromTopId.RocketSquare)
            ),
            InEachColour(
                LevelId.RocketSquares, "Candy_{c}_SqM", SpecialType.RocketSquare, FromTopId.RocketSquaresOfColour
            ),
        ],
    };
}
