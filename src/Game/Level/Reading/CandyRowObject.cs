/*
 * Turns an id from a candy row of a level into the object that it puts on a cell. A table ties
 * ranges of ids to actions, and a dictionary built from it once finds the row for an id, or null
 * if the id places nothing. The caller wraps the cell and its id in a place and passes it to the
 * row's `Make`, which works out the number within the range and then runs the action. Most actions
 * call a generator of the running board with the cell's candy; specials go through the level
 * reader instead. The cell must already hold a candy when the place is created, since its colour
 * is read then.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A cell, and the id that the candy row gives it.</summary>
public sealed class CandyRowPlace(LevelReader reader, BlockManager cell, int id)
{
    /// <summary>The colour that the sweet has by now.</summary>
    private readonly int ownColour = cell._Candy!.Colour();

    /// <summary>
    /// Looked up at each use and not kept, so an action can run only while a `GamePlay` instance
    /// exists. The `!` checks nothing.
    /// </summary>
    public GamePlay Board => GamePlay.instance!;

    public BlockManager Cell => cell;

    /// <summary>
    /// Reads the cell anew each time, unlike `ownColour`, which is fixed when the place is created.
    /// If an action changes the cell's candy, later reads see the new one while the colour stays
    /// the old one.
    /// </summary>
    public SceneObject Candy => cell._Candy!;

    public int Id => id;

    /// <summary>Place of the id in its family: the colour, for families of seven.</summary>
    public int Number { get; set; }

    /// <summary>Turns the sweet into a special of its own colour.</summary>
    public void Power(int power, string shape) => Power(power, ownColour, shape);

    /// <param name="colour">-1 for any.</param>
    public void Power(int power, int colour, string shape) => reader.PlacePower(cell, power, colour, shape);

    /// <summary>
    /// Needs both steps: the board makes the mine from the candy, and the reader's list takes the
    /// cell, not the candy.
    /// </summary>
    public void Mine()
    {
        Board.GenerateMines(Candy);
        reader.mineList.Add(cell);
    }
}

/// <summary>What the ids of the candy rows place. Ids that only fix a colour have no row.</summary>
public sealed record CandyRowObject(int First, int Count, Action<CandyRowPlace> Place)
{
    /// <summary>
    /// Length of each range made by `Family`. A change moves the end of all those ranges at once,
    /// and may make them run into the ids of other rows.
    /// </summary>
    private const int Colours = 7;

    /// <summary>
    /// Ranges must not overlap, or building `ById` throws and the type can't be used at all. The
    /// order of the rows is free, but this field must stay above `ById`, as static fields are
    /// filled from top to bottom. An action that needs other numbers shifts them itself: the five
    /// ids from `ObjectA3` have numbers 1 to 5 and pass 3 to 7.
    /// </summary>
    public static readonly IReadOnlyList<CandyRowObject> All =
    [
        One(LevelId.ColourBomb, at => at.Power(PowerType.ColourBomb, PowerType.Line)),
        One(LevelId.Licorice, at => at.Board.GenerateObjectBreak(at.Candy, 0, false)),
        One(LevelId.Mine, at => at.Mine()),
        One(LevelId.Spider, at => at.Board.GenerateBug(at.Candy, 2, false)),
        One(LevelId.LockerCake, at => at.Board.GenerateLockerObject(at.Candy)),
        One(LevelId.StripeSide, at => at.Power(PowerType.StripeSide, PowerType.Line)),
        One(LevelId.StripeUp, at => at.Power(PowerType.StripeUp, PowerType.Line)),
        One(LevelId.WrapperL, at => at.Power(PowerType.Wrapper, PowerType.LShape)),
        One(LevelId.WrapperT, at => at.Power(PowerType.Wrapper, PowerType.TShape)),
        One(LevelId.ExtraTime, at => at.Board.GenerateTimeAddCandy(at.Candy, "")),
        One(LevelId.ExtraMoves, at => at.Board.GenerateMovesAddCandy(at.Candy, "")),
        Family(LevelId.HoneyJars, at => at.Board.GenerateColorBlastCandy(at.Candy, at.Number, false, GamePlay.CountFromLevel, CellCode.IsMatchable(at.Cell._BlockType))),
        One(LevelId.WrapperPlus, at => at.Power(PowerType.WrapperPlus, PowerType.Line)),
        Family(LevelId.WrapperPluses, at => at.Power(PowerType.WrapperPlus, at.Number, PowerType.Line)),
        Family(LevelId.GiftBoxes, at => at.Board.GenerateSurprisePowerCandy(at.Candy, at.Number, false, GamePlay.CountFromLevel)),
        One(LevelId.Ingredient, at => at.Board.GenerateIng(at.Candy)),
        One(LevelId.FruitBasket, at => at.Board.GenerateFruitBasket(at.Candy, 0)),
        One(LevelId.GoodBug, at => at.Board.GenerateBug(at.Candy, 1, false)),
        One(LevelId.BadBug, at => at.Board.GenerateBug(at.Candy, 0, false)),
        One(LevelId.GoodEgg, at => at.Board.GenerateEgg(at.Candy, 1)),
        One(LevelId.BadEgg, at => at.Board.GenerateEgg(at.Candy, 0)),
        new(LevelId.ColouredSpecials, LevelId.LastColouredSpecial - LevelId.ColouredSpecials + 1, PlaceColouredSpecial),
        Family(LevelId.WobbleToys, at => at.Board.GenerateObjB(at.Candy, at.Number)),
        One(LevelId.PlusArrow, at => at.Board.GeneratePlusBlock(at.Cell)),
        One(LevelId.PowerBreaker, at => at.Board.GeneratePowerBreak(at.Candy)),
        new(LevelId.ObjectA3, 5, at => at.Board.GenerateObjA(at.Candy, at.Number + 2)),
        One(LevelId.ObjectD, at => at.Board.GenerateObjD(at.Candy, 0)),
        One(LevelId.Flower, at => at.Board.GenerateSpObj(at.Candy, 1)),
        Family(LevelId.RocketBoxes, at => at.Board.GenerateRocketObj(at.Candy, at.Number)),
        One(LevelId.PartyPack, at => at.Board.GeneratePartypackObj(at.Candy, false, "0")),
        Family(LevelId.ColourDiamonds, at => at.Board.GenerateColorDiamondCandy(at.Candy, at.Number, false, GamePlay.CountFromLevel)),
        One(LevelId.CookieDoll, at => at.Board.GenerateSpObj(at.Candy, 2)),
        One(LevelId.WaterDrop, at => at.Board.GenerateWaterDrop(at.Candy)),
        One(LevelId.OvenOpen, at => at.Board.GenerateOpenClose(at.Candy, true, true, false)),
        One(LevelId.OvenClosed, at => at.Board.GenerateOpenClose(at.Candy, true, false, false)),
        One(LevelId.FruitSlicer, at => at.Board.GenerateFruitSlicer(at.Candy)),
        One(LevelId.Pineapple, at => at.Board.GeneratePineApple(at.Candy)),
        One(LevelId.IceCreamFiller, at => at.Board.GenerateIceCreamFillerCandy(at.Candy)),
        Family(LevelId.Counters, at => at.Board.GenerateCounterCandy(at.Candy, at.Number, false, false)),
        One(LevelId.Star, at => at.Board.GenerateStar(at.Candy)),
        Family(LevelId.CandyBags, at => at.Board.GenerateCandyBag(at.Candy, at.Number, false, 3)),
        One(LevelId.DoubleLicorice, at => at.Board.GenerateObjectBreak(at.Candy, 0, true)),
        Family(LevelId.Butterflies, at => at.Board.GenerateButterfly(at.Candy, at.Number)),
        Family(LevelId.BigCounters, at => at.Board.GenerateCounterCandy(at.Candy, at.Number, false, true)),
        Family(LevelId.JellyMonsters, at => at.Board.GenerateMovingObj(at.Candy, at.Number, false, false)),
        One(LevelId.PretzelJar, at => at.Board.GenerateJar(at.Candy, false, GamePlay.CountFromLevel, true)),
        One(LevelId.Pretzel, at => at.Board.GeneratePretzel(at.Candy)),
        Family(LevelId.Mysteries, at => at.Board.GenerateMysteryObj(at.Candy, at.Number)),
        One(LevelId.Cage, at => at.Board.GenerateOpenClose(at.Candy, false, false, false)),
        One(LevelId.DoughnutBox, at => at.Board.GenerateDoubleCounterObj(at.Candy, false, "0")),
        Family(LevelId.Keys, at => at.Board.GenerateKey(at.Candy, at.Number)),
        Family(LevelId.Locks, at => at.Board.GenerateLock(at.Candy, at.Number, GamePlay.CountFromLevel)),
        Family(LevelId.PowerGenerators, at => at.Board.GeneratePowerGenerator(at.Candy, at.Number, false)),
        One(LevelId.RocketSquare, at => at.Power(PowerType.RocketSquare, PowerType.Line)),
        Family(LevelId.RocketSquares, at => at.Power(PowerType.RocketSquare, at.Number, PowerType.Line)),
        Family(LevelId.ColourGenerators, at => at.Board.GenerateColorGenerator(at.Candy, at.Number)),
        Family(LevelId.HoneyBees, at => at.Board.GenerateHoneyBee(at.Candy, at.Number, 5)),
        Family(LevelId.ShelledLicorices, at => at.Board.GenerateObjectBreak(at.Candy, at.Number, false)),
        Family(LevelId.FruitBaskets, at => at.Board.GenerateFruitBasket(at.Candy, at.Number)),
        One(LevelId.RainbowGenerator, at => at.Board.GenerateRainbowGenerate(at.Candy, 7)),
    ];

    /// <summary>
    /// Spreads each row over its ids, so a row with First 40 and Count 7 is found under 40 to 46.
    /// `ToDictionary` throws on an id that occurs twice.
    /// </summary>
    private static readonly Dictionary<int, CandyRowObject> ById =
        All.SelectMany(row => Enumerable.Range(row.First, row.Count).Select(id => (id, row))).ToDictionary(pair => pair.id, pair => pair.row);

    /// <summary>None for ids that place nothing.</summary>
    public static CandyRowObject? Of(int id) => ById.GetValueOrDefault(id);

    /// <summary>
    /// Does not check that the id belongs to this row, so call it on the row that `Of` returned for
    /// the same id.
    /// </summary>
    public void Make(CandyRowPlace at)
    {
        // Counts from 1: the first id of a range gives 1, the third gives 3. It has to be set
        // before `Place`, because the actions read it.
        at.Number = at.Id - First + 1;
        Place(at);
    }

    /// <summary>
    /// A range of one id, so the number is 1 and these actions have no need of it.
    /// </summary>
    private static CandyRowObject One(int id, Action<CandyRowPlace> place) => new(id, 1, place);

    private static CandyRowObject Family(int first, Action<CandyRowPlace> place) => new(first, Colours, place);

    /// <summary>Three ids for each colour: stripe to the side, stripe up, wrapper.</summary>
    private static void PlaceColouredSpecial(CandyRowPlace at)
    {
        // Number 5 gives 4 / 3, so colour 1 and form 1: a stripe up in colour 2. Number 3 gives
        // colour 0 and form 2: a wrapper in colour 1. Without the - 1, the third id of each colour
        // would slip into the next one.
        var (colour, form) = Math.DivRem(at.Number - 1, 3);
        var (power, shape) = form switch
        {
            0 => (PowerType.StripeSide, PowerType.Line),
            1 => (PowerType.StripeUp, PowerType.Line),
            _ => (PowerType.Wrapper, PowerType.LShape),
        };
        // The division counts colours from 0, the reader is given them from 1. The colour comes
        // from the id here, so the one that the sweet had does not matter.
        at.Power(power, colour + 1, shape);
    }
}
