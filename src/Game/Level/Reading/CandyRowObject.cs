using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A cell, and the id that the candy row gives it.</summary>
public sealed class CandyRowPlace(LevelReader reader, BlockManager cell, int id)
{
    /// <summary>The colour that the sweet has by now.</summary>
    private readonly int ownColour = cell._Candy!.Colour();

    public BlockManager Cell => cell;

    public SceneObject Candy => cell._Candy!;

    public int Id => id;

    /// <summary>Place of the id in its family: the colour, for families of seven.</summary>
    public int Number { get; set; }

    /// <summary>Turns the sweet into a special of its own colour.</summary>
    public void Power(int power, string shape) => Power(power, ownColour, shape);

    /// <param name="colour">-1 for any.</param>
    public void Power(int power, int colour, string shape) => reader.PlacePower(cell, power, colour, shape);

    public void Object(string factory, params ReadOnlySpan<object> settings) => LevelReader.PlaceObject(factory, [Candy, .. settings]);

    public void CellObject(string factory) => LevelReader.PlaceObject(factory, cell);

    public void Mine()
    {
        Object("GenerateMines");
        reader.mineList.Add(cell);
    }
}

/// <summary>What the ids of the candy rows place. Ids that only fix a colour have no row.</summary>
public sealed record CandyRowObject(int First, int Count, Action<CandyRowPlace> Place)
{
    private const int Colours = 7;
    private const int AnyColour = -1;

    /// <summary>Counts come from the lists of the level.</summary>
    private const string FromList = "-1";

    public static readonly IReadOnlyList<CandyRowObject> All =
    [
        One(LevelId.ColourBomb, at => at.Power(PowerType.ColourBomb, PowerType.Line)),
        One(LevelId.Licorice, at => at.Object("GenerateObjectBreak", 0, false)),
        One(LevelId.Mine, at => at.Mine()),
        One(LevelId.Spider, at => at.Object("GenerateBug", 2, false)),
        One(LevelId.LockerCake, at => at.Object("GenerateLockerObject")),
        One(LevelId.StripeSide, at => at.Power(PowerType.StripeSide, PowerType.Line)),
        One(LevelId.StripeUp, at => at.Power(PowerType.StripeUp, PowerType.Line)),
        One(LevelId.WrapperL, at => at.Power(PowerType.Wrapper, PowerType.LShape)),
        One(LevelId.WrapperT, at => at.Power(PowerType.Wrapper, PowerType.TShape)),
        One(LevelId.ExtraTime, at => at.Object("GenerateTimeAddCandy", "")),
        One(LevelId.ExtraMoves, at => at.Object("GenerateMovesAddCandy", "")),
        Family(LevelId.HoneyJars, at => at.Object("GenerateColorBlastCandy", at.Number, false, FromList, CellCode.IsMatchable(at.Cell._BlockType))),
        One(LevelId.WrapperPlus, at => at.Power(PowerType.WrapperPlus, AnyColour, PowerType.Line)),
        Family(LevelId.WrapperPluses, at => at.Power(PowerType.WrapperPlus, at.Number, PowerType.Line)),
        Family(LevelId.GiftBoxes, at => at.Object("GenerateSurprisePowerCandy", at.Number, false, FromList)),
        One(LevelId.Ingredient, at => at.Object("GenerateIng")),
        One(LevelId.FruitBasket, at => at.Object("GenerateFruitBasket", 0)),
        One(LevelId.GoodBug, at => at.Object("GenerateBug", 1, false)),
        One(LevelId.BadBug, at => at.Object("GenerateBug", 0, false)),
        One(LevelId.GoodEgg, at => at.Object("GenerateEgg", 1)),
        One(LevelId.BadEgg, at => at.Object("GenerateEgg", 0)),
        new(LevelId.ColouredSpecials, LevelId.LastColouredSpecial - LevelId.ColouredSpecials + 1, PlaceColouredSpecial),
        Family(LevelId.WobbleToys, at => at.Object("GenerateObjB", at.Number)),
        One(LevelId.PlusArrow, at => at.CellObject("GeneratePlusBlock")),
        One(LevelId.PowerBreaker, at => at.Object("GeneratePowerBreak")),
        new(LevelId.ObjectA3, 5, at => at.Object("GenerateObjA", at.Number + 2)),
        One(LevelId.ObjectD, at => at.Object("GenerateObjD", 0)),
        One(LevelId.Flower, at => at.Object("GenerateSpObj", 1)),
        Family(LevelId.RocketBoxes, at => at.Object("GenerateRocketObj", at.Number)),
        One(LevelId.PartyPack, at => at.Object("GeneratePartypackObj", false, "0")),
        Family(LevelId.ColourDiamonds, at => at.Object("GenerateColorDiamondCandy", at.Number, false, FromList)),
        One(LevelId.CookieDoll, at => at.Object("GenerateSpObj", 2)),
        One(LevelId.WaterDrop, at => at.Object("GenerateWaterDrop")),
        One(LevelId.OvenOpen, at => at.Object("GenerateOpenClose", true, true, false)),
        One(LevelId.OvenClosed, at => at.Object("GenerateOpenClose", true, false, false)),
        One(LevelId.FruitSlicer, at => at.Object("GenerateFruitSlicer")),
        One(LevelId.Pineapple, at => at.Object("GeneratePineApple")),
        One(LevelId.IceCreamFiller, at => at.Object("GenerateIceCreamFillerCandy")),
        Family(LevelId.Counters, at => at.Object("GenerateCounterCandy", at.Number, false, false)),
        One(LevelId.Star, at => at.Object("GenerateStar")),
        Family(LevelId.CandyBags, at => at.Object("GenerateCandyBag", at.Number, false, 3)),
        One(LevelId.DoubleLicorice, at => at.Object("GenerateObjectBreak", 0, true)),
        Family(LevelId.Butterflies, at => at.Object("GenerateButterfly", at.Number)),
        Family(LevelId.BigCounters, at => at.Object("GenerateCounterCandy", at.Number, false, true)),
        Family(LevelId.JellyMonsters, at => at.Object("GenerateMovingObj", at.Number, false, false)),
        One(LevelId.PretzelJar, at => at.Object("GenerateJar", false, FromList, true)),
        One(LevelId.Pretzel, at => at.Object("GeneratePretzel")),
        Family(LevelId.Mysteries, at => at.Object("GenerateMysteryObj", at.Number)),
        One(LevelId.Cage, at => at.Object("GenerateOpenClose", false, false, false)),
        One(LevelId.DoughnutBox, at => at.Object("GenerateDoubleCounterObj", false, "0")),
        Family(LevelId.Keys, at => at.Object("GenerateKey", at.Number)),
        Family(LevelId.Locks, at => at.Object("GenerateLock", at.Number, FromList)),
        Family(LevelId.PowerGenerators, at => at.Object("GeneratePowerGenerator", at.Number, false)),
        One(LevelId.RocketSquare, at => at.Power(PowerType.RocketSquare, AnyColour, PowerType.Line)),
        Family(LevelId.RocketSquares, at => at.Power(PowerType.RocketSquare, at.Number, PowerType.Line)),
        Family(LevelId.ColourGenerators, at => at.Object("GenerateColorGenerator", at.Number)),
        Family(LevelId.HoneyBees, at => at.Object("GenerateHoneyBee", at.Number, 5)),
        Family(LevelId.ShelledLicorices, at => at.Object("GenerateObjectBreak", at.Number, false)),
        Family(LevelId.FruitBaskets, at => at.Object("GenerateFruitBasket", at.Number)),
        One(LevelId.RainbowGenerator, at => at.Object("GenerateRainbowGenerate", 7)),
    ];

    private static readonly Dictionary<int, CandyRowObject> ById =
        All.SelectMany(row => Enumerable.Range(row.First, row.Count).Select(id => (id, row))).ToDictionary(pair => pair.id, pair => pair.row);

    /// <summary>None for ids that place nothing.</summary>
    public static CandyRowObject? Of(int id) => ById.GetValueOrDefault(id);

    public void Make(CandyRowPlace at)
    {
        at.Number = at.Id - First + 1;
        Place(at);
    }

    private static CandyRowObject One(int id, Action<CandyRowPlace> place) => new(id, 1, place);

    private static CandyRowObject Family(int first, Action<CandyRowPlace> place) => new(first, Colours, place);

    /// <summary>Three ids for each colour: stripe to the side, stripe up, wrapper.</summary>
    private static void PlaceColouredSpecial(CandyRowPlace at)
    {
        var (colour, form) = Math.DivRem(at.Number - 1, 3);
        var (power, shape) = form switch
        {
            0 => (PowerType.StripeSide, PowerType.Line),
            1 => (PowerType.StripeUp, PowerType.Line),
            _ => (PowerType.Wrapper, PowerType.LShape),
        };
        at.Power(power, colour + 1, shape);
    }
}
