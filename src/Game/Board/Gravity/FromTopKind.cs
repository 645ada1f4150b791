using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A sweet that has just been sent to a cell from the top, and may become something else.</summary>
/// <param name="Number">Place of the id in its family: the colour, for families of seven.</param>
public readonly record struct FromTopPiece(GamePlay Board, SceneObject Candy, BlockManager Cell, int Number)
{
    public void Power(int power, string shape = PowerType.Line) => Power(power, 0, shape);

    /// <param name="colour">0 keeps the sweet's own.</param>
    public void Power(int power, int colour, string shape = PowerType.Line) => Board.StartRoutine(
        Board.AddPowerEffectToCandy(Cell, power, false, false, false, false, colour, shape, false, false, false));
}

/// <summary>What the ids of the level's list "from the top" make (<see cref="FromTopId"/>).</summary>
public sealed record FromTopKind(int First, int Count, Action<FromTopPiece> Make)
{
    public enum Counter
    {
        None,
        First,
        Second,
    }

    private const int Colours = 7;

    /// <summary>Codes of further pieces that are no ids.</summary>
    private const int LicoricePiece = 8, DoubleLicoricePiece = 54, StripeSidePiece = 1005, StripeUpPiece = 1006;

    /// <summary>The list whose counts tell how many pieces one use brings in the same move.</summary>
    public Counter Pieces { get; private init; }

    /// <summary>The code of its further pieces, if that is not its id.</summary>
    private int? PieceCode { get; init; }

    /// <summary>Several may come in one move, as many as its count says, each from an entry of its own.</summary>
    public bool ComesOften { get; private init; }

    /// <summary>Without a count in the level nothing is made.</summary>
    public bool NeedsCount { get; private init; }

    /// <summary>What else must hold; else the sweet may become the next thing that waits.</summary>
    public Func<FromTopPiece, bool> Fits { get; private init; } = _ => true;

    private static readonly FromTopKind[] All =
    [
        One(FromTopId.ColourBomb, at => at.Power(PowerType.ColourBomb)),
        One(FromTopId.Licorice, at => at.Board.GenerateObjectBreak(at.Candy, 0, false)) with { Pieces = Counter.Second, PieceCode = LicoricePiece },
        Often(FromTopId.Nothing, 1, _ => { }) with { NeedsCount = false },
        One(FromTopId.Rock, at => at.Board.GenerateRock(at.Candy)),
        One(FromTopId.Frog, at => at.Board.GenerateSpecialRock(at.Candy)),
        One(FromTopId.StripeSide, at => at.Power(PowerType.StripeSide)) with { Pieces = Counter.First, PieceCode = StripeSidePiece },
        One(FromTopId.StripeUp, at => at.Power(PowerType.StripeUp)) with { Pieces = Counter.First, PieceCode = StripeUpPiece },
        One(FromTopId.Wrapper, at => at.Power(PowerType.Wrapper, PowerType.LShape)),
        Often(FromTopId.DoubleLicorices, 1, at => at.Board.GenerateObjectBreak(at.Candy, 0, true)),
        One(FromTopId.ExtraMoves, at => at.Board.GenerateMovesAddCandy(at.Candy, "")),
        Often(FromTopId.ColourBombs, 1, at => at.Power(PowerType.ColourBomb)),
        Bunch(FromTopId.HoneyJars, at => at.Board.GenerateColorBlastCandy(at.Candy, at.Number, true, GamePlay.CountFromLevel, true)),
        Often(FromTopId.Mysteries, Colours, at => at.Board.GenerateMysteryObj(at.Candy, at.Number)),
        One(FromTopId.Cage, at => at.Board.GenerateOpenClose(at.Candy, false, false, false)) with { Pieces = Counter.Second, ComesOften = true },
        Often(FromTopId.IceCreamCups, Colours, at => at.Board.GenerateIceCream(at.Candy, at.Number)),
        Often(FromTopId.StripesSide, 1, at => at.Power(PowerType.StripeSide)),
        Often(FromTopId.StripesUp, 1, at => at.Power(PowerType.StripeUp)),
        Often(FromTopId.Wrappers, 1, at => at.Power(PowerType.Wrapper, PowerType.LShape)),
        Often(FromTopId.WrapperPluses, 1, at => at.Power(PowerType.WrapperPlus)),
        One(FromTopId.OvenOpen, at => at.Board.GenerateOpenClose(at.Candy, true, true, true)) with { NeedsCount = true },
        One(FromTopId.OvenClosed, at => at.Board.GenerateOpenClose(at.Candy, true, false, true)) with { NeedsCount = true },
        Often(FromTopId.Flower, 1, at => at.Board.GenerateSpObj(at.Candy, 1)) with { Fits = at => FitsFlower(at, FromTopId.Flower) },
        Family(FromTopId.IceCreamCupOfColour, at => at.Board.GenerateIceCream(at.Candy, at.Number)),
        One(FromTopId.PartyPack, at => at.Board.GeneratePartypackObj(at.Candy, true, "0")) with { Pieces = Counter.Second },
        Often(FromTopId.CookieDoll, 1, at => at.Board.GenerateSpObj(at.Candy, 2)) with { Fits = at => FitsFlower(at, FromTopId.CookieDoll) },
        Family(FromTopId.ColourDiamonds, at => at.Board.GenerateColorDiamondCandy(at.Candy, at.Number, true, GamePlay.CountFromLevel))
            with { Fits = at => at.Board.CanIceBagEnter(at.Cell, at.Number) },
        Often(FromTopId.WaterDrop, 1, at => at.Board.GenerateWaterDrop(at.Candy)) with { Pieces = Counter.Second },
        Often(FromTopId.WaterDropByMatches, 1, at => at.Board.GenerateWaterDrop(at.Candy)) with { Fits = at => at.Board.isWaterDropAdded },
        Often(FromTopId.LicoriceByMatches, 1, at => at.Board.GenerateObjectBreak(at.Candy, 0, false)) with { Fits = at => at.Board.isShellAdded },
        Bunch(FromTopId.Counters, at => at.Board.GenerateCounterCandy(at.Candy, at.Number, true, false)),
        Bunch(FromTopId.CandyBags, at => at.Board.GenerateCandyBag(at.Candy, at.Number, true, GamePlay.WholeBag)),
        One(FromTopId.DoubleLicorice, at => at.Board.GenerateObjectBreak(at.Candy, 0, true)),
        Often(FromTopId.DoubleLicoriceByMatches, 1, at => at.Board.GenerateObjectBreak(at.Candy, 0, true))
            with { Fits = at => at.Board.isTwoLayeredShellAdded },
        Family(FromTopId.Candies, at => at.Board.GenerateBunchOfCandys(at.Candy, at.Number)) with { Pieces = Counter.First, PieceCode = 1 },
        Family(FromTopId.BigCounters, at => at.Board.GenerateCounterCandy(at.Candy, at.Number, true, true)),
        One(FromTopId.PretzelJar, at => at.Board.GenerateJar(at.Candy, true, GamePlay.CountFromLevel, true)),
        Often(FromTopId.Pretzel, 1, at => at.Board.GeneratePretzel(at.Candy)),
        Often(FromTopId.PretzelByMatches, 1, at => at.Board.GeneratePretzel(at.Candy)) with { Fits = at => at.Board.isPretzelAdded },
        One(FromTopId.DoughnutBox, at => at.Board.GenerateDoubleCounterObj(at.Candy, false, "")),
        One(FromTopId.Ingredient, at => at.Board.GenerateIng(at.Candy)) with { Fits = at => at.Board.CanIngredientEnter(at.Cell) },
        One(FromTopId.WrapperPlus, at => at.Power(PowerType.WrapperPlus)),
        Bunch(FromTopId.GiftBoxes, at => at.Board.GenerateSurprisePowerCandy(at.Candy, at.Number, true, GamePlay.CountFromLevel)),
        One(FromTopId.Pineapple, at => at.Board.GeneratePineApple(at.Candy)),
        Bunch(FromTopId.Keys, at => at.Board.GenerateKey(at.Candy, at.Number)),
        Family(FromTopId.PowerGenerators, at => at.Board.GeneratePowerGenerator(at.Candy, at.Number, true)),
        One(FromTopId.RocketSquare, at => at.Power(PowerType.RocketSquare)) with { Pieces = Counter.First },
        Family(FromTopId.StripesSideOfColour, at => at.Power(PowerType.StripeSide, at.Number)) with { Pieces = Counter.First },
        Family(FromTopId.StripesUpOfColour, at => at.Power(PowerType.StripeUp, at.Number)) with { Pieces = Counter.First },
        Family(FromTopId.WrappersOfColour, at => at.Power(PowerType.Wrapper, at.Number, PowerType.LShape)) with { Pieces = Counter.First },
        Family(FromTopId.RocketSquaresOfColour, at => at.Power(PowerType.RocketSquare, at.Number)) with { Pieces = Counter.First },
        Bunch(FromTopId.ShelledLicorices, at => at.Board.GenerateObjectBreak(at.Candy, at.Number, false)),
        One(FromTopId.GoodEgg, at => at.Board.GenerateEgg(at.Candy, 1)) with { Pieces = Counter.First },
    ];

    private static readonly Dictionary<int, FromTopKind> ById =
        All.SelectMany(kind => Enumerable.Range(kind.First, kind.Count).Select(id => (id, kind))).ToDictionary(pair => pair.id, pair => pair.kind);

    /// <summary>None for ids that bring nothing.</summary>
    public static FromTopKind? Of(int id) => ById.GetValueOrDefault(id);

    /// <summary>The code of the further pieces that a use of this id brings.</summary>
    public int PieceOf(int id) => PieceCode is { } code ? code + id - First : id;

    /// <summary>The id whose thing a further piece is.</summary>
    public static int IdOfPiece(int code) => code switch
    {
        LicoricePiece => FromTopId.Licorice,
        DoubleLicoricePiece => FromTopId.DoubleLicorice,
        StripeSidePiece => FromTopId.StripeSide,
        StripeUpPiece => FromTopId.StripeUp,
        < LicoricePiece => FromTopId.Candies + code - 1,
        _ => code,
    };

    private static FromTopKind One(int id, Action<FromTopPiece> make) => new(id, 1, make);

    private static FromTopKind Family(int first, Action<FromTopPiece> make) => new(first, Colours, make);

    private static FromTopKind Bunch(int first, Action<FromTopPiece> make) => Family(first, make) with { Pieces = Counter.Second };

    private static FromTopKind Often(int first, int count, Action<FromTopPiece> make) =>
        new(first, count, make) { ComesOften = true, NeedsCount = true };

    private static bool FitsFlower(FromTopPiece at, int id) =>
        !at.Board.topCounterId.Contains(id) || at.Board.CookieEntryColumns.Contains(at.Cell._ColumnID);
}
