using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// The order in which a level is read. It must not change: many steps need what those before them have read or built.
/// </summary>
public partial class LevelReader
{
    private LevelDocument document = null!;

    /// <summary>
    /// The steps with their names, for messages about faults. What is called without "Board." stands in another file of
    /// the reader.
    /// </summary>
    private (string Name, Action Run)[] Steps =>
    [
        ("record of the attempt", BeginAttempt),
        ("level document", OpenDocument),

        // What the level says. The first look at the piece rows finds how many things of each kind there are; the steps
        // below it read a number for each of them.
        ("board size", ReadBoardSize),
        ("moves or time", ReadMode),
        ("objectives", ReadObjectives),
        ("big worms", () => Board.BigWormPlaces.Read(document)),
        ("rings", () => Board.Rings.ReadPlaces(document)),
        ("rocket squares", () => Board.RocketTargets.Read(document)),
        ("big-bomb rings", () => Board.BigBombRings.ReadPlaces(document)),
        ("cones", () => Board.Cones.ReadPlaces(document)),
        ("birds", () => Board.Birds.Read(document)),
        ("popsicles", () => Board.Popsicles.ReadPlaces(document)),
        ("big bombs", () => Board.BigBombPlaces.Read(document)),
        ("worms", () => Board.Worms.ReadPlaces(document)),
        ("objects from the top", () => Board.FromTopRules.ReadAll(document)),
        ("conveyors", () => Board.Conveyors.Read(document)),
        ("stars", PlaceStarMarks),
        ("first look at the piece rows", ScanPieceRows),
        ("counts of the objects", ReadObjectCounts),
        ("timer bombs", () => Board.TimerBombs.Read(document)),
        ("extra time", () => Board.ExtraTimes.Read(document)),
        ("extra moves", () => Board.ExtraMoves.Read(document)),
        ("bugs", () => Board.Creatures.Read(document)),
        ("spiders", () => Board.Spiders.Read(document)),
        ("spiders from above", () => Board.SpiderArrivals.Read(document)),
        ("frogs", () => Board.Frogs.Read(document)),
        ("jelly monsters", () => Board.JellyMonsters.Read(document, Contents)),
        ("jelly monsters from outside", () => Board.JellyMonsterArrivals.Read(document)),
        ("bees", () => Board.HoneyBees.Read(document)),
        ("honey jars of surprises", () => Board.SurpriseHoneyJars.Read(document)),
        ("ice bags", () => Board.IceBagNumbers.Read(document, Contents)),
        ("candy bags", () => Board.CandyBags.Read(document)),
        ("gift boxes", () => Board.GiftBoxes.Read(document)),
        ("party packs", () => Board.PartyPacks.Read(document)),
        ("surprises", () => Board.Surprises.Read(document)),
        ("gifts of surprises", () => Board.SurpriseGifts.Read(document)),
        ("mysteries", () => Board.Mysteries.Read(document)),
        ("doughnuts", () => Board.Doughnuts.Read(document)),
        ("cups of ice cream", () => Board.IceCreamCups.Read(document)),
        ("rocket boxes", () => Board.RocketBoxes.Read(document, Contents)),
        ("power generators", () => Board.PowerGenerators.Read(document)),
        ("big counters", () => Board.CounterStones.Read(document)),
        ("attacks of the boss", () => Board.BossSnowballs.ReadAttacks(document)),
        ("colours that hurt the boss", () => Board.Boss.ReadColours(document)),
        ("colours of the stages", () => Board.ColourStages.Read(document)),
        ("colours in play", ChooseColours),
        ("spare sweets", MakeSpareSweets),
        ("first colours", PickFirstColours),

        // The cells, and what lies on them. Under large objects cells have other codes, so their places come first.
        ("places of large objects", FindFootprints),
        ("cells", BuildGrid),
        ("totals", NoteTotals),
        ("hidden objects", Board.HiddenObjects.PlaceAll),
        ("bears", Board.Bears.PlaceAll),
        ("jam slices", () => Board.JamSlices.PlaceAll(document)),
        ("counts of the orders", () => Board.Goals.Complete(document, Contents)),
        ("big worms on the board", Board.BigWormPlaces.PlaceAll),
        ("shaped honeycombs", () => Board.HoneycombPlaces.PlaceAll(document)),
        ("positive areas", () => Board.PositiveAreas.Read(document)),
        ("rings on the board", Board.Rings.PlaceAll),
        ("big-bomb rings on the board", Board.BigBombRings.PlaceAll),
        ("cones on the board", Board.Cones.PlaceAll),
        ("popsicles on the board", Board.Popsicles.PlaceAll),
        ("big bombs on the board", Board.BigBombPlaces.PlaceAll),
        ("birds on the board", Board.BirdPlaces.PlaceAll),
        ("worms on the board", Board.Worms.PlaceAll),
        ("pieces of the piece rows", PlacePieceRows),

        // What is seen around and between the cells. The rows of the objectives need all the counts from above.
        ("objective rows", FillObjectiveRows),
        ("exits of ice bags", () => Board.IceBagGifts.Read(document)),
        ("entries of ice bags", () => Board.IceBagEntries.Read(document)),
        ("boss", SetUpBoss),
        ("layout of the objectives", LayOutObjectives),
        ("sticks", PlaceSticks),
        ("background", () => Board.CellMaker.AddBackground()),
        ("lanes", MarkLanes),
        ("frame", DrawFrame),
        ("exit of ingredients", Board.IngredientExits.ShowArrows),
        ("teleports", () => Board.Teleports.Read(document)),
        ("exits of candy bags", Board.CandyBagExits.MarkExits),
        ("exits of ice bags", Board.IceBagGifts.MarkExits),
        ("saucers", () => Board.JellyMonsterSaucers.PlaceAll(document, Contents)),
        ("place of the board", ShowBoard),
    ];

    private static Board Board => Board.Instance!;

    private static LevelController Level => LevelController.Instance!;

    private static LevelScreen Screen => LevelScreen.Instance!;

    /// <summary>
    /// Builds the board of the current level in one go. If anything is wrong with the document, it throws a
    /// <see cref="LevelException"/>, and whoever has started the level removes what is there of it.
    /// </summary>
    public void ReadLevel()
    {
        // This object belongs to the screen and stays for the next level, which may not set a scale of its own.
        Object.LocalScale = Vector3.One;
        foreach (var (name, run) in Steps)
        {
            try
            {
                run();
            }
            catch (Exception e) when (e is not LevelException)
            {
                throw new LevelException(name, e.Message, e);
            }
        }
    }
}
