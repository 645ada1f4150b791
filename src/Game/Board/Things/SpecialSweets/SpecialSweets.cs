using static Pelloria.Game.SpecialForms;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// The specials that players make by matching sweets, such as the stripe, which clears a line: what they are like, what
/// happens when they are hit, and how levels place them. <see cref="SpecialBlasts"/> says what happens when one goes
/// off, and <see cref="RareSpecials"/> has those that no match makes.
/// </summary>
/// <remarks>
/// Levels can place a special in two forms. One has a single id, and takes the colour of the sweet on its cell. The
/// other has an id for each colour. Both say how the special is drawn in the level editor, and by which ids it enters
/// from the top.
/// </remarks>
internal static class SpecialSweets
{
    internal const Trait PowerfulSweet = Swappable | Matchable | Special | FiresAfterWin | ClearedByAll | RocketSpecial;

    private const Trait RocketSquareTraits =
        Swappable | Matchable | MatchedAfterSwap | Special | ClearedByAll | RocketSpecial;

    /// <summary>
    /// The ids of stripes and wrappers in each colour take turns: first those of colour 1, a stripe to the side, a
    /// stripe up and a wrapper, then the same three of colour 2, and so on.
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
            InColourOfSweet(LevelId.StripeUp, inEditor: "Candy_6_Stripe_Up", SpecialType.StripeUp) with
            {
                FromTop = [GroupByFirstList(FromTopId.StripeUp), FromTopKind.Several(FromTopId.SeveralStripesUp)],
            },
            InEachColour(StripesUp, inEditor: "Candy_{c}_Stripe_Up", SpecialType.StripeUp) with
            {
                IdStep = IdsPerColour,
                FromTop = [GroupByFirstList(FromTopId.StripesUpOfColour)],
            },
        ],
        Orders = SpecialOrders.OfStripes,
    };

    /// <summary>Clears its row.</summary>
    internal static ThingRules StripeSideRules => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastStripe(hit, BlastLines.Row),
        Picture = PieceLook.Coloured("_Stripe_Side", isThemed: true),
        Forms =
        [
            InColourOfSweet(LevelId.StripeSide, inEditor: "Candy_6_Stripe_Side", SpecialType.StripeSide) with
            {
                FromTop = [GroupByFirstList(FromTopId.StripeSide), FromTopKind.Several(FromTopId.SeveralStripesSide)],
            },
            InEachColour(StripesSide, inEditor: "Candy_{c}_Stripe_Side", SpecialType.StripeSide) with
            {
                IdStep = IdsPerColour,
                FromTop = [GroupByFirstList(FromTopId.StripesSideOfColour)],
            },
        ],
    };

    /// <summary>Clears the cells around it.</summary>
    internal static ThingRules WrapperRules => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastWrapper(hit),
        Picture = PieceLook.Coloured("_Wrapper"),
        Forms =
        [
            InColourOfSweet(LevelId.WrapperL, inEditor: "Candy_6_Wrapper", SpecialType.Wrapper) with
            {
                FromTop = [FromTopKind.One(FromTopId.Wrapper), FromTopKind.Several(FromTopId.SeveralWrappers)],
            },
            // The same wrapper. The editor offers it twice, for matches in the form of an L and of a T.
            InColourOfSweet(LevelId.WrapperT, inEditor: "Candy_5_Wrapper", SpecialType.Wrapper),
            InEachColour(Wrappers, inEditor: "Candy_{c}_Wrapper", SpecialType.Wrapper) with
            {
                IdStep = IdsPerColour,
                FromTop = [GroupByFirstList(FromTopId.WrappersOfColour)],
            },
        ],
        Orders = SpecialOrders.OfWrappers,
    };

    /// <summary>Is swapped with a sweet, and clears all sweets of that colour.</summary>
    internal static ThingRules ColourBombRules => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.ColourBombBlast.Blast(hit),
        Picture = (_, _) => null,
        Forms =
        [
            InColourOfSweet(LevelId.ColourBomb, inEditor: SpecialLooks.ColourlessBomb, SpecialType.ColourBomb) with
            {
                FromTop = [FromTopKind.One(FromTopId.ColourBomb), FromTopKind.Several(FromTopId.SeveralColourBombs)],
            },
        ],
        Orders = SpecialOrders.OfColourBombs,
    };

    /// <summary>Fires small rockets, see <see cref="RocketSquares"/>.</summary>
    internal static ThingRules RocketSquareRules => new(RocketSquareTraits)
    {
        Hit = (board, hit) => board.RocketSquares.Hit(hit.Piece),
        Forms =
        [
            InColourOfSweet(LevelId.RocketSquare, inEditor: "Candy_6_SqM", SpecialType.RocketSquare) with
            {
                FromTop = [GroupByFirstList(FromTopId.RocketSquare)],
            },
            InEachColour(LevelId.RocketSquares, inEditor: "Candy_{c}_SqM", SpecialType.RocketSquare) with
            {
                FromTop = [GroupByFirstList(FromTopId.RocketSquaresOfColour)],
            },
        ],
    };
}
