using ReadingStep = (string Name, System.Action Run);

namespace Pelloria.Game;

/// <summary>
/// Builds the board of a level from its document, step by step. Large things take two steps: first their places are
/// read, and once there are cells, they are placed.
/// </summary>
internal sealed class LevelBuilder(Board board, LevelScreen screen, LevelDocument document)
{
    /// <summary>What has been found on the cells so far.</summary>
    internal LevelContents Contents { get; private set; } = LevelContents.NotCounted(document);

    /// <summary>Null until they have been chosen.</summary>
    internal FirstColours? FirstColours { get; private set; }

    /// <summary>
    /// All steps, with names for messages about faults. The order must not change: many steps need what those before
    /// them have read or built, and in another order the same seed would bring other colours.
    /// </summary>
    internal ReadingStep[] Steps => [.. Rules, .. Things, .. Sweets, .. Cells, .. Surroundings];

    /// <summary>What the level says about itself, and where its large things lie.</summary>
    private ReadingStep[] Rules =>
    [
        ("board size", () => CellRows.ReadSize(board, document)),
        ("number of colours", () => board.ColourChoice.ReadColourCount(document)),
        ("scores of the stars", () => board.StarScores.Read(document)),
        ("moves or time", () => MovesAndGoals.ReadMovesOrTime(board, screen, document)),
        ("objectives", () => MovesAndGoals.ReadGoals(board, document)),
        ("big worms", () => board.BigWormPlaces.Read(document)),
        ("rings", () => board.CakeBoxes.ReadPlaces(document)),
        ("rocket squares", () => board.RocketTargets.Read(document)),
        ("big-bomb rings", () => board.SlottedBombs.ReadPlaces(document)),
        ("cones", () => board.ConePlaces.Read(document)),
        ("birds", () => board.Birds.Read(document)),
        ("popsicles", () => board.PopsiclePlaces.Read(document)),
        ("big bombs", () => board.BigBombPlaces.Read(document)),
        ("worms", () => board.Worms.ReadPlaces(document)),
        ("objects from the top", () => board.FromTopRules.ReadAll(document)),
        ("conveyors", () => board.Conveyors.Read(document)),
        ("marks of the stars", () => StarMarks.Place(screen.StarPanel, board.StarScores.FindMarks())),
    ];

    /// <summary>
    /// The settings of single things. First they are counted: the steps after that read a number for each of them.
    /// </summary>
    private ReadingStep[] Things =>
    [
        ("number of things", () => Contents = Contents.WithThings()),
        ("counts of the things", () => new ThingRows(board, document).ReadCounts(Contents)),
        ("timer bombs", () => board.TimerBombs.Read(document)),
        ("extra time", () => board.ExtraTimes.Read(document)),
        ("extra moves", () => board.ExtraMoves.Read(document)),
        ("bugs", () => board.Creatures.Read(document)),
        ("spiders", () => board.Spiders.Read(document)),
        ("spiders from above", () => board.SpiderArrivals.Read(document)),
        ("frogs", () => board.Frogs.Read(document)),
        ("jelly monsters", () => board.JellyMonsters.Read(document, Contents)),
        ("jelly monsters from outside", () => board.JellyMonsterArrivals.Read(document)),
        ("bees", () => board.HoneyBees.Read(document)),
        ("honey jars of surprises", () => board.SurpriseHoneyJars.Read(document)),
        ("ice bags", () => board.IceBagNumbers.Read(document, Contents)),
        ("candy bags", () => board.CandyBags.Read(document)),
        ("gift boxes", () => board.GiftBoxes.Read(document)),
        ("party packs", () => board.PartyPacks.Read(document)),
        ("surprises", () => board.Surprises.Read(document)),
        ("gifts of surprises", () => board.SurpriseGifts.Read(document)),
        ("mysteries", () => board.Mysteries.Read(document)),
        ("doughnuts", () => board.DoughnutBoxes.Read(document)),
        ("cups of ice cream", () => board.IceCreamCups.Read(document)),
        ("rocket boxes", () => board.RocketBoxes.Read(document, Contents)),
        ("power generators", () => board.PowerGenerators.Read(document)),
        ("big counters", () => board.CounterStones.Read(document)),
        ("attacks of the boss", () => board.BossSnowballs.ReadAttacks(document)),
        ("colours that hurt the boss", () => board.Boss.ReadColours(document)),
        ("colours of the stages", () => board.ColourStages.Read(document)),
    ];

    /// <summary>The spare sweets have the colours in play, and the cells take their first colours from them.</summary>
    private ReadingStep[] Sweets =>
    [
        ("colours in play", () => board.ColourChoice.Choose(document)),
        ("spare sweets", board.SpareSweets.MakeAll),
        ("first colours", PickFirstColours),
    ];

    /// <summary>
    /// The cells, and what lies on them. Under large objects cells have other codes, so their places come first.
    /// </summary>
    private ReadingStep[] Cells =>
    [
        ("places of hidden objects", () => board.HiddenObjectPlaces.Read(document)),
        ("places of bears", () => board.Bears.Read(document)),
        ("cells", MakeCells),
        ("hidden objects", board.HiddenObjectPlaces.PlaceAll),
        ("bears", board.Bears.PlaceAll),
        ("jam slices", () => board.JamSlices.PlaceAll(document)),
        ("counts of the orders", () => board.Goals.CountPlacedThings(Contents)),
        ("big worms on the board", board.BigWormPlaces.PlaceAll),
        ("shaped honeycombs", () => board.HoneycombPlaces.PlaceAll(document)),
        ("positive areas", () => board.PositiveAreas.Read(document)),
        ("rings on the board", board.CakeBoxes.PlaceAll),
        ("big-bomb rings on the board", board.SlottedBombs.PlaceAll),
        ("cones on the board", board.ConePlaces.PlaceAll),
        ("popsicles on the board", board.PopsiclePlaces.PlaceAll),
        ("big bombs on the board", board.BigBombPlaces.PlaceAll),
        ("birds on the board", board.BirdPlaces.PlaceAll),
        ("worms on the board", board.Worms.PlaceAll),
        ("things in the rows", () => new ThingRows(board, document).PlaceAll()),
    ];

    /// <summary>
    /// What is seen around and between the cells. The rows of the goals need all the counts from the steps before.
    /// </summary>
    private ReadingStep[] Surroundings =>
    [
        ("rows of the goals", () => new GoalSetUp(board, screen, document, Contents).SetUpAll()),
        ("exits of ice bags", () => board.IceBagExits.Read(document)),
        ("entries of ice bags", () => board.IceBagEntries.Read(document)),
        ("boss", () => BossOnScreen.SetUp(board, screen, document)),
        ("sticks", () => board.Sticks.PlaceAll(document)),
        ("background", () => CellGround.LayUnder(board.Grid)),
        ("lanes", () => LaneLook.ShowAll(board)),
        ("frame", () => new BoardFrame(board.Grid).Draw()),
        ("exit of ingredients", board.IngredientExits.ShowArrows),
        ("teleports", () => board.Teleports.Read(document)),
        ("exits of candy bags", board.CandyBagExits.MarkExits),
        ("machines for ice bags", board.IceBagExits.ShowMachines),
        ("saucers", () => board.JellyMonsterSaucers.PlaceAll(document, Contents)),
    ];

    /// <summary>Called when the cells know their neighbours: the board must begin with a possible move.</summary>
    internal void EnsureMove() => new FirstMove(board, FirstColours!).Ensure();

    private void PickFirstColours()
    {
        FirstColours = new FirstColours(board, new FixedColours(document, board.Grid.ColumnCount));
        FirstColours.PickAll();
    }

    private void MakeCells()
    {
        var cells = new CellRows(board, document, FirstColours!);
        cells.MakeAll();
        Contents = Contents.WithCells(cells.CodeCounts);

        // From now on the board knows how much jelly and how many stones it has.
        board.Grid.Complete();
        board.Jelly.StartCounting();
        board.Stones.StartCounting();
    }
}
