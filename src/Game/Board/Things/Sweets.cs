/*
 * Describes plain sweets and specials as ThingRules values, and turns pieces into sweets, cherries
 * and crosses. The static properties build a new value on each read; their lambdas get the board
 * or the place as an argument, so the rows themselves hold no state of a game. A hit is passed to
 * a method of the board or of one of its things, and a form acts on the piece or cell it is given.
 * The Make methods set the colour, kind and parts of a piece, which the counting of cleared sweets
 * reads later.
 */
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// The rows of plain sweets and of the specials that are made of them, such as the stripe, which clears a line: what
/// they are like, how levels place and order them. What happens when one is hit stands in Board.DestroyByKind.cs and
/// Board.SpecialBlasts.cs, in the folder Move.
/// </summary>
public sealed partial class Sweets : ThingOnBoard
{
    /// <summary>
    /// The forms with NotInRows have no level id of their own. They differ in their action: the
    /// first makes a plain sweet of the given colour, the second does nothing, and the third makes
    /// a cherry. The order for cherries returns references to fields of the board's Sweets, so its
    /// user can change the count and the text in place.
    /// </summary>
    internal static ThingRules SweetRow => new(Sweet | BombPartner | Taken | Counted | Endless)
    {
        Hit = (board, hit) => board.ClearSweet(hit),
        Picture = Coloured("", isThemed: true),
        Forms =
        [
            new(LevelId.Sweets, "Candy_{c}") { HasColours = true, CellColour = CellColour.First },
            new(LevelId.SameColour1, "balloon_1"),
            new(LevelId.SameColour2, "balloon_2"),
            new(LevelId.SameColour3, "balloon_3"),
            // The id of the first is that of a gift box.
            new(LevelId.WantedColours + 1, "balloon_{c}") { HasColours = true, FirstColour = 2 },
            new(Form.NotInRows, "", at => at.Board.Sweets.Make(at.Piece, at.Colour))
            {
                HasColours = true,
                FromTop = [FromTopKind.One(FromTopId.Sweets) with { PieceCounts = FromTopKind.CountList.First }],
            },
            new(Form.NotInRows, "", _ => { })
            {
                // The action of this form is empty, so the piece stays as it is. NeedsCount is
                // switched off on a copy, for this entry alone.
                FromTop = [FromTopKind.Often(FromTopId.Nothing) with { NeedsCount = false }],
            },
            new(Form.NotInRows, "", at => at.Board.Sweets.MakeCherry(at.Piece, at.Colour)) { HasColours = true, Written = 1 },
        ],
        Orders =
        [
            .. Enumerable.Range(OrderId.Sweet1, Colours).Select(ColourOrder),
            new(OrderId.Cherry, "Candy_1_Cherry", board => ref board.Sweets.clearedCherries, board => ref board.Sweets.cherryText),
        ],
    };

    /// <summary>
    /// The four rows from here to ColourBombRow have the same traits, and WrapperPlusRow adds one
    /// to them, so a change meant for all must be made in each. Coloured stripes and wrappers share
    /// one range of ids, three per colour: side stripes at offset 0, these at 1, wrappers at 2.
    /// With Step 3 the next colour of this form lies at offset 4, and no ids overlap.
    /// </summary>
    internal static ThingRules StripeUpRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastStripe(hit, BlastLines.Column),
        Picture = Coloured("_Stripe_Up", isThemed: true),
        Forms =
        [
            new(LevelId.StripeUp, "Candy_6_Stripe_Up", at => at.BecomeSpecial(SpecialType.StripeUp))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.StripeUp) with { PieceCounts = FromTopKind.CountList.First },
                    FromTopKind.Often(FromTopId.StripesUp),
                ],
            },
            new(LevelId.ColouredSpecials + 1, "Candy_{c}_Stripe_Up", at => at.BecomeSpecial(SpecialType.StripeUp))
            {
                HasColours = true,
                Step = 3,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.StripesUpOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
        Orders =
        [
            new(OrderId.Stripe, "objArrow", board => ref board.Sweets.stripeCount, board => ref board.Sweets.stripeText),
            new(OrderId.StripeWithWrapper, "Stripe-+-Blast", board => ref board.Sweets.stripeWithWrapperCount, board => ref board.Sweets.stripeWithWrapperText),
            new(OrderId.StripeWithColourBomb, "Stripe-+-Rainbow", board => ref board.Sweets.stripeWithColourBombCount, board => ref board.Sweets.stripeWithColourBombText),
            new(OrderId.StripeWithSpecial, "Stripe-+-Special", board => ref board.Sweets.stripeWithSpecialCount, board => ref board.Sweets.stripeWithSpecialText),
        ],
    };

    /// <summary>
    /// Differs from StripeUpRow in the line it clears, a row and not a column. It lists no orders,
    /// since those for stripes stand there and name no direction.
    /// </summary>
    internal static ThingRules StripeSideRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastStripe(hit, BlastLines.Row),
        Picture = Coloured("_Stripe_Side", isThemed: true),
        Forms =
        [
            new(LevelId.StripeSide, "Candy_6_Stripe_Side", at => at.BecomeSpecial(SpecialType.StripeSide))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.StripeSide) with { PieceCounts = FromTopKind.CountList.First },
                    FromTopKind.Often(FromTopId.StripesSide),
                ],
            },
            new(LevelId.ColouredSpecials, "Candy_{c}_Stripe_Side", at => at.BecomeSpecial(SpecialType.StripeSide))
            {
                HasColours = true,
                Step = 3,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.StripesSideOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
    };

    /// <summary>
    /// BecomeSpecial also gets a shape here. Only the form for WrapperT passes TShape; the one for
    /// WrapperL and the coloured ones pass LShape, though all three become the same special.
    /// </summary>
    internal static ThingRules WrapperRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastWrapper(hit),
        Picture = Coloured("_Wrapper"),
        Forms =
        [
            new(LevelId.WrapperL, "Candy_6_Wrapper", at => at.BecomeSpecial(SpecialType.Wrapper, SpecialType.LShape))
            {
                // Unlike the single stripes, this entry keeps the PieceCounts that FromTopKind.One
                // sets.
                FromTop = [FromTopKind.One(FromTopId.Wrapper), FromTopKind.Often(FromTopId.Wrappers)],
            },
            new(LevelId.WrapperT, "Candy_5_Wrapper", at => at.BecomeSpecial(SpecialType.Wrapper, SpecialType.TShape)),
            new(LevelId.ColouredSpecials + 2, "Candy_{c}_Wrapper", at => at.BecomeSpecial(SpecialType.Wrapper, SpecialType.LShape))
            {
                HasColours = true,
                Step = 3,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.WrappersOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
        Orders =
        [
            new(OrderId.Wrapper, "objGranade", board => ref board.Sweets.wrapperCount, board => ref board.Sweets.wrapperText),
            new(OrderId.WrapperWithWrapper, "Blast-+-Blast", board => ref board.Sweets.wrapperWithWrapperCount, board => ref board.Sweets.wrapperWithWrapperText),
            new(OrderId.WrapperWithColourBomb, "Blast-+-Rainbow", board => ref board.Sweets.wrapperWithColourBombCount, board => ref board.Sweets.wrapperWithColourBombText),
            new(OrderId.WrapperWithSpecial, "Blast-+-Special", board => ref board.Sweets.wrapperWithSpecialCount, board => ref board.Sweets.wrapperWithSpecialText),
        ],
    };

    /// <summary>
    /// The picture function gives null for any input, and there is no coloured form. Its orders
    /// leave out the pairs with a stripe or a wrapper, which stand in the rows of those two, so
    /// that each pair is listed once.
    /// </summary>
    internal static ThingRules ColourBombRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastColourBomb(hit),
        Picture = (_, _) => null,
        Forms =
        [
            new(LevelId.ColourBomb, "butterflyMain", at => at.BecomeSpecial(SpecialType.ColourBomb))
            {
                FromTop = [FromTopKind.One(FromTopId.ColourBomb), FromTopKind.Often(FromTopId.ColourBombs)],
            },
        ],
        Orders =
        [
            new(OrderId.ColourBomb, "butterfly", board => ref board.Sweets.colourBombCount, board => ref board.Sweets.colourBombText),
            new(OrderId.ColourBombWithColourBomb, "Rainbow-+-Rainbow", board => ref board.Sweets.colourBombWithColourBombCount, board => ref board.Sweets.colourBombWithColourBombText),
            new(OrderId.ColourBombWithSpecial, "Rainbow-+-Special", board => ref board.Sweets.colourBombWithSpecialCount, board => ref board.Sweets.colourBombWithSpecialText),
        ],
    };

    /// <summary>
    /// Carries only traits and the order for a pair of specials. With no forms, it gives levels no
    /// id to place one by.
    /// </summary>
    internal static ThingRules SpecialRow => new(HammerProof | Swappable | Special)
    {
        Orders = [new(OrderId.SpecialWithSpecial, "Special-+-Special", board => ref board.Sweets.specialWithSpecialCount, board => ref board.Sweets.specialWithSpecialText)],
    };

    /// <summary>
    /// Without forms, this row offers no way to place a cross; pieces become one through MakeCross.
    /// It also lacks Special and FiresAtTheEnd, which the stripes have.
    /// </summary>
    internal static ThingRules CrossRow => new(Swappable | Matchable | NotInHints | Taken)
    {
        Hit = (board, hit) => board.BlastCross(hit),
        Picture = Coloured("_cross"),
    };

    /// <summary>
    /// The coloured form has the range WrapperPluses to itself, so it needs no Step to leave room
    /// for other specials.
    /// </summary>
    internal static ThingRules WrapperPlusRow =>
        new(Swappable | Matchable | MatchedAfterSwap | Special | FiresAtTheEnd | Taken | RocketSpecial)
        {
            Hit = (board, hit) => board.BlastWrapperPlus(hit),
            Picture = Coloured("_Wrapper_Plus", isThemed: true),
            Forms =
            [
                new(LevelId.WrapperPlus, "Candy_6_Wrapper_Plus", at => at.BecomeSpecial(SpecialType.WrapperPlus))
                {
                    FromTop = [FromTopKind.One(FromTopId.WrapperPlus), FromTopKind.Often(FromTopId.WrapperPluses)],
                },
                new(LevelId.WrapperPluses, "Candy_{c}_Wrapper_Plus", at => at.BecomeSpecial(SpecialType.WrapperPlus))
                {
                    HasColours = true,
                    CellColour = CellColour.Later,
                },
            ],
        };

    /// <summary>
    /// Works on the cell, not on the piece: its form has PlusCells lay the arrows there, and no hit
    /// is set.
    /// </summary>
    internal static ThingRules PlusRow => new(HammerProof | WalkedOver)
    {
        Forms = [new(LevelId.PlusArrow, "PlusArrowBlock1", at => at.Board.PlusCells.LayArrows(at.Cell))],
    };

    /// <summary>
    /// The blast is wrapped in AtOnce, where the other rows give their function directly. Not being
    /// Matchable sets it apart from the stripes and wrappers.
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
            Hit = AtOnce((board, hit) => board.BlastFreeze(hit)),
        };

    /// <summary>
    /// Lacks FiresAtTheEnd, unlike the stripes and wrappers, and hands only the piece of the hit to
    /// Rockets.
    /// </summary>
    internal static ThingRules RocketSquareRow => new(Swappable | Matchable | MatchedAfterSwap | Special | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.Rockets.HitRocketSquare(hit.Piece),
        Forms =
        [
            new(LevelId.RocketSquare, "Candy_6_SqM", at => at.BecomeSpecial(SpecialType.RocketSquare))
            {
                FromTop = [FromTopKind.One(FromTopId.RocketSquare) with { PieceCounts = FromTopKind.CountList.First }],
            },
            new(LevelId.RocketSquares, "Candy_{c}_SqM", at => at.BecomeSpecial(SpecialType.RocketSquare))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.RocketSquaresOfColour) with { PieceCounts = FromTopKind.CountList.First }],
            },
        ],
    };

    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        // Counting depends on this kind: CountColour takes one for the piece itself only if it is
        // a Sweet, and CountCleared passes over kinds other than Sweet and Doughnut before it
        // counts a colour.
        piece.SetKind(PieceKind.Sweet);
    }

    /// <summary>
    /// A cherry is matched and counted like any sweet of its colour, and fills the order for cherries as well.
    /// </summary>
    internal void MakeCherry(SceneObject piece, int colourId)
    {
        // Must come before the name is read below, because the name goes with the colour. This
        // method sets no kind itself, unlike Make, yet CountCleared counts only a Sweet or a
        // Doughnut.
        Recolour(piece, colourId);
        // One name serves the picture and the hidden part. A piece named Candy_1 gets the part
        // Candy_1_Cherry; once it is named Candy_2, CountColour looks for Candy_2_Cherry, finds
        // nothing and counts no cherry. With a badge of "+2", a cleared cherry adds three to its
        // colour but one to the cherries.
        var look = piece.Name + CherryMark;
        SetPicture(piece, look);
        // This part is never seen. CountColour finds it by the name of the sweet: with another colour the sweet is no
        // cherry any more.
        _ = new SceneObject(look, piece);
    }

    /// <summary>A cross clears both diagonals when it goes off.</summary>
    internal void MakeCross(SceneObject piece, int colour)
    {
        // While a piece has this kind, CountCleared returns before it counts a colour or feeds
        // collectors, and ShowPlainSweets leaves its picture and size alone.
        piece.SetKind(PieceKind.Cross);
        Recolour(piece, colour);
    }
}
