using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Sweets and the specials made of them. Their hits are in the rooms Damage and Specials.</summary>
public sealed partial class Sweets : ThingOnBoard
{
    internal static Thing CandyRow => new(Sweet | BombPartner | Taken | Counted | Endless)
    {
        Hit = (board, hit) => board.ClearCandy(hit),
        Picture = Coloured("", isThemed: true),
        Forms =
        [
            new(LevelId.Candies, "Candy_{c}") { HasColours = true, CellColour = CellColour.First },
            new(LevelId.SameColour1, "balloon_1"),
            new(LevelId.SameColour2, "balloon_2"),
            new(LevelId.SameColour3, "balloon_3"),
            // The id of the first is that of a gift box.
            new(LevelId.WantedColours + 1, "balloon_{c}") { HasColours = true, FirstColour = 2 },
            new(Form.NotInRows, "", at => at.Board.Sweets.GenerateBunchOfCandys(at.Candy, at.Colour))
            {
                HasColours = true,
                FromTop = [FromTopKind.One(FromTopId.Candies) with { Pieces = FromTopKind.Counter.First, PieceCode = 1 }],
            },
            new(Form.NotInRows, "", _ => { })
            {
                FromTop = [FromTopKind.Often(FromTopId.Nothing) with { NeedsCount = false }],
            },
            new(Form.NotInRows, "", at => at.Board.Sweets.GenerateCherry(at.Candy, at.Colour)) { HasColours = true, Written = 1 },
        ],
        Orders =
        [
            new(OrderId.Candy1, "Candy_1", board => ref board.Sweets.candy1Counter, board => ref board.Sweets.candy1Txt),
            new(OrderId.Candy2, "Candy_2", board => ref board.Sweets.candy2Counter, board => ref board.Sweets.candy2Txt),
            new(OrderId.Candy3, "Candy_3", board => ref board.Sweets.candy3Counter, board => ref board.Sweets.candy3Txt),
            new(OrderId.Candy4, "Candy_4", board => ref board.Sweets.candy4Counter, board => ref board.Sweets.candy4Txt),
            new(OrderId.Candy5, "Candy_5", board => ref board.Sweets.candy5Counter, board => ref board.Sweets.candy5Txt),
            new(OrderId.Candy6, "Candy_6", board => ref board.Sweets.candy6Counter, board => ref board.Sweets.candy6Txt),
            new(OrderId.Candy7, "Candy_7", board => ref board.Sweets.candy7Counter, board => ref board.Sweets.candy7Txt),
            new(OrderId.Cherry, "Candy_1_Cherry", board => ref board.Sweets.CherryCounter, board => ref board.Sweets.CherryTxt),
        ],
    };

    internal static Thing StripeUpRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastStripe(hit, BlastLine.Column),
        Picture = Coloured("_Stripe_Up", isThemed: true),
        Forms =
        [
            new(LevelId.StripeUp, "Candy_6_Stripe_Up", at => at.Power(PowerType.StripeUp))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.StripeUp) with { Pieces = FromTopKind.Counter.First, PieceCode = FromTopKind.StripeUpPiece },
                    FromTopKind.Often(FromTopId.StripesUp),
                ],
            },
            new(LevelId.ColouredSpecials + 1, "Candy_{c}_Stripe_Up", at => at.Power(PowerType.StripeUp))
            {
                HasColours = true,
                Step = 3,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.StripesUpOfColour) with { Pieces = FromTopKind.Counter.First }],
            },
        ],
        Orders =
        [
            new(OrderId.Stripe, "objArrow", board => ref board.Sweets.stripeCounter, board => ref board.Sweets.stripeTxt),
            new(OrderId.StripeWithWrapper, "Stripe-+-Blast", board => ref board.Sweets.stripeWrap, board => ref board.Sweets.stripeWrapTxt),
            new(OrderId.StripeWithColourBomb, "Stripe-+-Rainbow", board => ref board.Sweets.stripeChoc, board => ref board.Sweets.stripeChocTxt),
            new(OrderId.StripeWithSpecial, "Stripe-+-Special", board => ref board.Sweets.stripeSpec, board => ref board.Sweets.stripeSpecTxt),
        ],
    };

    internal static Thing StripeSideRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastStripe(hit, BlastLine.Row),
        Picture = Coloured("_Stripe_Side", isThemed: true),
        Forms =
        [
            new(LevelId.StripeSide, "Candy_6_Stripe_Side", at => at.Power(PowerType.StripeSide))
            {
                FromTop =
                [
                    FromTopKind.One(FromTopId.StripeSide) with { Pieces = FromTopKind.Counter.First, PieceCode = FromTopKind.StripeSidePiece },
                    FromTopKind.Often(FromTopId.StripesSide),
                ],
            },
            new(LevelId.ColouredSpecials, "Candy_{c}_Stripe_Side", at => at.Power(PowerType.StripeSide))
            {
                HasColours = true,
                Step = 3,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.StripesSideOfColour) with { Pieces = FromTopKind.Counter.First }],
            },
        ],
    };

    internal static Thing WrapperRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastWrapper(hit),
        Picture = Coloured("_Wrapper"),
        Forms =
        [
            new(LevelId.WrapperL, "Candy_6_Wrapper", at => at.Power(PowerType.Wrapper, PowerType.LShape))
            {
                FromTop = [FromTopKind.One(FromTopId.Wrapper), FromTopKind.Often(FromTopId.Wrappers)],
            },
            new(LevelId.WrapperT, "Candy_5_Wrapper", at => at.Power(PowerType.Wrapper, PowerType.TShape)),
            new(LevelId.ColouredSpecials + 2, "Candy_{c}_Wrapper", at => at.Power(PowerType.Wrapper, PowerType.LShape))
            {
                HasColours = true,
                Step = 3,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.WrappersOfColour) with { Pieces = FromTopKind.Counter.First }],
            },
        ],
        Orders =
        [
            new(OrderId.Wrapper, "objGranade", board => ref board.Sweets.wrapCounter, board => ref board.Sweets.wrapTxt),
            new(OrderId.WrapperWithWrapper, "Blast-+-Blast", board => ref board.Sweets.wrapWrap, board => ref board.Sweets.wrapWrapTxt),
            new(OrderId.WrapperWithColourBomb, "Blast-+-Rainbow", board => ref board.Sweets.wrapChoc, board => ref board.Sweets.wrapChocTxt),
            new(OrderId.WrapperWithSpecial, "Blast-+-Special", board => ref board.Sweets.wrapSpec, board => ref board.Sweets.wrapSpecTxt),
        ],
    };

    internal static Thing ColourBombRow => new(Swappable | Matchable | Special | FiresAtTheEnd | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastColourBomb(hit),
        Picture = (_, _) => null,
        Forms =
        [
            new(LevelId.ColourBomb, "butterflyMain", at => at.Power(PowerType.ColourBomb))
            {
                FromTop = [FromTopKind.One(FromTopId.ColourBomb), FromTopKind.Often(FromTopId.ColourBombs)],
            },
        ],
        Orders =
        [
            new(OrderId.ColourBomb, "butterfly", board => ref board.Sweets.chocolateCounter, board => ref board.Sweets.chocTxt),
            new(OrderId.ColourBombWithColourBomb, "Rainbow-+-Rainbow", board => ref board.Sweets.chocChoc, board => ref board.Sweets.chocChocTxt),
            new(OrderId.ColourBombWithSpecial, "Rainbow-+-Special", board => ref board.Sweets.chocSpec, board => ref board.Sweets.chocSpecTxt),
        ],
    };

    internal static Thing SpecialRow => new(HammerProof | Swappable | Special)
    {
        Orders = [new(OrderId.SpecialWithSpecial, "Special-+-Special", board => ref board.Sweets.specSpec, board => ref board.Sweets.specSpecTxt)],
    };

    internal static Thing CrossRow => new(Swappable | Matchable | NotInHints | Taken)
    {
        Hit = (board, hit) => board.BlastCross(hit),
        Picture = Coloured("_cross"),
    };

    internal static Thing WrapperPlusRow => new(Swappable | Matchable | MatchedAfterSwap | Special | FiresAtTheEnd
        | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.BlastWrapperPlus(hit),
        Picture = Coloured("_Wrapper_Plus", isThemed: true),
        Forms =
        [
            new(LevelId.WrapperPlus, "Candy_6_Wrapper_Plus", at => at.Power(PowerType.WrapperPlus))
            {
                FromTop = [FromTopKind.One(FromTopId.WrapperPlus), FromTopKind.Often(FromTopId.WrapperPluses)],
            },
            new(LevelId.WrapperPluses, "Candy_{c}_Wrapper_Plus", at => at.Power(PowerType.WrapperPlus)) { HasColours = true, CellColour = CellColour.Later },
        ],
    };

    internal static Thing PlusRow => new(HammerProof | WalkedOver)
    {
        Forms = [new(LevelId.PlusArrow, "PlusArrowBlock1", at => at.Board.PlusCells.GeneratePlusBlock(at.Cell))],
    };

    internal static Thing FreezeBlastRow => new(HammerProof | Swappable | NotInHints | Special | FiresAtTheEnd | TakenByBlasts
        | ClearedByTwoBombs | RocketSpecial | StopsWalkers)
    {
        Hit = AtOnce((board, hit) => board.BlastFreeze(hit)),
    };

    internal static Thing RocketSquareRow => new(Swappable | Matchable | MatchedAfterSwap | Special | Taken | RocketSpecial)
    {
        Hit = (board, hit) => board.Rockets.case47(hit.Cell, hit.Candy),
        Forms =
        [
            new(LevelId.RocketSquare, "Candy_6_SqM", at => at.Power(PowerType.RocketSquare))
            {
                FromTop = [FromTopKind.One(FromTopId.RocketSquare) with { Pieces = FromTopKind.Counter.First }],
            },
            new(LevelId.RocketSquares, "Candy_{c}_SqM", at => at.Power(PowerType.RocketSquare))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                FromTop = [FromTopKind.One(FromTopId.RocketSquaresOfColour) with { Pieces = FromTopKind.Counter.First }],
            },
        ],
    };

    private void GenerateBunchOfCandys(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        Candy.SetKind(ObjectKind.Candy);
    }

    /// <summary>A sweet of its colour like any other, which counts for "Collectible" too.</summary>
    internal void GenerateCherry(SceneObject cherryCandy, int candyNo)
    {
        Recolour(cherryCandy, candyNo);
        var look = cherryCandy.Name + CherryMark;
        SetPicture(cherryCandy, look);
        // Nothing of it is seen. With another colour the sweet has another name, and is no cherry any more.
        _ = new SceneObject(look, cherryCandy);
    }

    /// <summary>It clears both diagonals.</summary>
    internal void GenerateCross(SceneObject crossCandy, int candyNo)
    {
        crossCandy.SetKind(ObjectKind.Cross);
        Recolour(crossCandy, candyNo);
    }
}
