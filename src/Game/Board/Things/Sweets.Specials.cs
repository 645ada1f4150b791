/*
 * Describes specials as ThingRules values: their traits, what a hit does, their picture, the forms
 * by which they are placed, and their orders. The static properties build a new value on each
 * read, and their lambdas get the board as an argument, so a row holds no state of a game. A hit
 * goes on to the board's blast things, while a form mostly turns a piece into its special through
 * BecomeSpecial. The orders come from CountedOrder, which looks up the tally with the same id in
 * the board's Sweets.
 */
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// The rows of the specials that are made of sweets, such as the stripe, which clears a line: what they are like, how
/// levels place and order them. What happens when one is hit stands in <see cref="SpecialBlasts"/>.
/// </summary>
public sealed partial class Sweets
{
    /// <summary>
    /// Shared by both stripes, the wrapper, the colour bomb and the wrapper plus, so a trait added
    /// or removed here changes all five. The cross and the rocket square list their own traits,
    /// because they lack some of these: neither has FiresAtTheEnd.
    /// </summary>
    private const Trait PowerfulSweet = Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial;

    /// <summary>
    /// Coloured stripes and wrappers share one range of ids, three per colour: side stripes at
    /// offset 0, these at 1, wrappers at 2. With IdStep 3 the next colour of this form lies at
    /// offset 4, between its neighbours at 3 and 5. Another step or offset would make the ids
    /// overlap.
    /// </summary>
    internal static ThingRules StripeUpRow => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastStripe(hit, BlastLines.Column),
        Picture = Coloured("_Stripe_Up", isThemed: true),
        Forms =
        [
            new(LevelId.StripeUp, "Candy_6_Stripe_Up", at => at.BecomeSpecial(SpecialType.StripeUp))
            {
                // The with expression changes PieceCounts on a copy, for this entry alone; the
                // entry for several keeps what its factory method sets.
                FromTop =
                [
                    FromTopKind.One(FromTopId.StripeUp) with { PieceCounts = FromTopKind.CountList.First },
                    FromTopKind.Several(FromTopId.SeveralStripesUp),
                ],
            },
            new(LevelId.ColouredSpecials + 1, "Candy_{c}_Stripe_Up", at => at.BecomeSpecial(SpecialType.StripeUp))
            {
                HasColours = true,
                IdStep = 3,
                CellColour = CellColour.AfterFirstSweets,
                FromTop = [FromTopKind.One(FromTopId.StripesUpOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
        Orders =
        [
            CountedOrder(OrderId.Stripe, "objArrow"),
            CountedOrder(OrderId.StripeWithWrapper, "Stripe-+-Blast"),
            CountedOrder(OrderId.StripeWithColourBomb, "Stripe-+-Rainbow"),
            CountedOrder(OrderId.StripeWithSpecial, "Stripe-+-Special"),
        ],
    };

    /// <summary>
    /// Takes offsets 0, 3, 6 and so on in the range that StripeUpRow explains. It has no orders, as
    /// those for stripes stand in StripeUpRow and name no direction.
    /// </summary>
    internal static ThingRules StripeSideRow => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastStripe(hit, BlastLines.Row),
        Picture = Coloured("_Stripe_Side", isThemed: true),
        Forms =
        [
            new(LevelId.StripeSide, "Candy_6_Stripe_Side", at => at.BecomeSpecial(SpecialType.StripeSide))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.StripeSide) with { PieceCounts = FromTopKind.CountList.First },
                    FromTopKind.Several(FromTopId.SeveralStripesSide),
                ],
            },
            new(LevelId.ColouredSpecials, "Candy_{c}_Stripe_Side", at => at.BecomeSpecial(SpecialType.StripeSide))
            {
                HasColours = true,
                IdStep = 3,
                CellColour = CellColour.AfterFirstSweets,
                FromTop = [FromTopKind.One(FromTopId.StripesSideOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
    };

    /// <summary>
    /// An order for a pair stands in just one row. Stripe with wrapper is in StripeUpRow, so it is
    /// missing here, and wrapper with colour bomb is here and not in ColourBombRow.
    /// </summary>
    internal static ThingRules WrapperRow => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastWrapper(hit),
        Picture = Coloured("_Wrapper"),
        Forms =
        [
            new(LevelId.WrapperL, "Candy_6_Wrapper", at => at.BecomeSpecial(SpecialType.Wrapper))
            {
                FromTop = [FromTopKind.One(FromTopId.Wrapper), FromTopKind.Several(FromTopId.SeveralWrappers)],
            },
            new(LevelId.WrapperT, "Candy_5_Wrapper", at => at.BecomeSpecial(SpecialType.Wrapper)),
            new(LevelId.ColouredSpecials + 2, "Candy_{c}_Wrapper", at => at.BecomeSpecial(SpecialType.Wrapper))
            {
                HasColours = true,
                IdStep = 3,
                CellColour = CellColour.AfterFirstSweets,
                FromTop = [FromTopKind.One(FromTopId.WrappersOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
        Orders =
        [
            CountedOrder(OrderId.Wrapper, "objGranade"),
            CountedOrder(OrderId.WrapperWithWrapper, "Blast-+-Blast"),
            CountedOrder(OrderId.WrapperWithColourBomb, "Blast-+-Rainbow"),
            CountedOrder(OrderId.WrapperWithSpecial, "Blast-+-Special"),
        ],
    };

    /// <summary>
    /// Has no coloured form, and its picture function gives null whatever it is asked, where the
    /// stripes and wrappers get theirs from Coloured.
    /// </summary>
    internal static ThingRules ColourBombRow => new(PowerfulSweet)
    {
        Hit = (board, hit) => board.ColourBombBlast.Blast(hit),
        Picture = (_, _) => null,
        Forms =
        [
            new(LevelId.ColourBomb, "butterflyMain", at => at.BecomeSpecial(SpecialType.ColourBomb))
            {
                FromTop = [FromTopKind.One(FromTopId.ColourBomb), FromTopKind.Several(FromTopId.SeveralColourBombs)],
            },
        ],
        Orders =
        [
            CountedOrder(OrderId.ColourBomb, "butterfly"),
            CountedOrder(OrderId.ColourBombWithColourBomb, "Rainbow-+-Rainbow"),
            CountedOrder(OrderId.ColourBombWithSpecial, "Rainbow-+-Special"),
        ],
    };

    /// <summary>
    /// Exists for its traits and the order for two specials swapped together: it sets no hit,
    /// picture or form.
    /// </summary>
    internal static ThingRules SpecialRow => new(HammerProof | Swappable | Special)
    {
        Orders = [CountedOrder(OrderId.SpecialWithSpecial, "Special-+-Special")],
    };

    /// <summary>
    /// No form places a cross, so no level id leads to it from here; MakeCross turns a piece into
    /// one.
    /// </summary>
    internal static ThingRules CrossRow => new(Swappable | Matchable | NotInHints | Taken)
    {
        Hit = (board, hit) => board.SpecialBlasts.BlastCross(hit),
        Picture = Coloured("_cross"),
    };

    /// <summary>
    /// WrapperPluses is a range of its own, so the coloured form sets no IdStep, unlike the
    /// coloured stripes and wrappers.
    /// </summary>
    internal static ThingRules WrapperPlusRow =>
        new(PowerfulSweet | MatchedAfterSwap)
        {
            Hit = (board, hit) => board.SpecialBlasts.BlastWrapperPlus(hit),
            Picture = Coloured("_Wrapper_Plus", isThemed: true),
            Forms =
            [
                new(LevelId.WrapperPlus, "Candy_6_Wrapper_Plus", at => at.BecomeSpecial(SpecialType.WrapperPlus))
                {
                    FromTop =
                    [
                        FromTopKind.One(FromTopId.WrapperPlus),
                        FromTopKind.Several(FromTopId.SeveralWrapperPluses),
                    ],
                },
                new(LevelId.WrapperPluses, "Candy_{c}_Wrapper_Plus", at => at.BecomeSpecial(SpecialType.WrapperPlus))
                {
                    HasColours = true,
                    CellColour = CellColour.AfterFirstSweets,
                },
            ],
        };

    /// <summary>
    /// Its form lays arrows on the cell and leaves the piece alone, where the forms of the other
    /// rows call BecomeSpecial.
    /// </summary>
    internal static ThingRules PlusRow => new(HammerProof | WalkedOver)
    {
        Forms = [new(LevelId.PlusArrow, "PlusArrowBlock1", at => at.Board.PlusCells.LayArrows(at.Cell))],
    };

    /// <summary>
    /// Lists its traits in full because it is not Matchable and has TakenByBlasts in place of
    /// Taken, so PowerfulSweet does not fit.
    /// </summary>
    internal static ThingRules FreezeBlastRow =>
        new(
            HammerProof
                | Swappable
                | NotInHints
                | Special
                | FiresAtTheEnd
                | TakenByBlasts
                | ClearedByTwoBombs
                | RocketSpecial
                | StopsWalkers
        )
        {
            Hit = AtOnce((board, hit) => board.SpecialBlasts.BlastFreeze(hit)),
        };

    /// <summary>
    /// The hit passes on only the piece, so RocketSquares learns nothing else about the hit from
    /// this call.
    /// </summary>
    internal static ThingRules RocketSquareRow => new(Swappable | Matchable | MatchedAfterSwap | Special | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.RocketSquares.Hit(hit.Piece),
        Forms =
        [
            new(LevelId.RocketSquare, "Candy_6_SqM", at => at.BecomeSpecial(SpecialType.RocketSquare))
            {
                FromTop = [FromTopKind.One(FromTopId.RocketSquare) with { PieceCounts = FromTopKind.CountList.First }],
            },
            new(LevelId.RocketSquares, "Candy_{c}_SqM", at => at.BecomeSpecial(SpecialType.RocketSquare))
            {
                HasColours = true,
                CellColour = CellColour.AfterFirstSweets,
                FromTop = [FromTopKind.One(FromTopId.RocketSquaresOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
    };
}
