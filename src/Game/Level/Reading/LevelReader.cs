using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads the document of a level and builds the board from it. The reader works once, and is removed when the board
/// stands.
/// </summary>
public sealed class LevelReader : Component
{
    /// <summary>Seconds until the reader is removed.</summary>
    private const float RemovalDelay = 0.3f;

    private const float IntroStarsDelay = 0.2f;

    /// <summary>Where the document comes from. Null until it has been chosen.</summary>
    private LevelSource? source;

    private LevelDocument document = null!;

    /// <summary>What has been found on the cells so far.</summary>
    private LevelContents contents = null!;

    private FixedColours fixedColours = null!;

    public static LevelReader? Instance { get; private set; }

    internal FirstColours FirstColours { get; private set; } = null!;

    private static Board Board => Board.Instance!;

    private static LevelScreen Screen => LevelScreen.Instance!;

    /// <summary>
    /// All that is read, with names for messages about faults. The order must not change: many steps need what those
    /// before them have read or built.
    /// </summary>
    private (string Name, Action Run)[] Steps =>
    [
        ("record of the attempt", () => AttemptStart.Note(Board)),
        // Ghosts look different in each attempt.
        ("look of the ghosts", GhostSweets.ChangeLook),
        ("level document", OpenDocument),

        // What the level says. Once it is known how many things of each kind there are, the steps below that can read a
        // number for each of them.
        ("board size", () => CellRows.ReadSize(Board, document)),
        ("number of colours", () => Board.ColourChoice.ReadNumber(document)),
        ("scores of the stars", () => Board.StarScores.Read(document)),
        ("moves or time", () => BasicRules.ReadMovesOrTime(Board, Screen, document)),
        ("objectives", () => BasicRules.ReadGoals(Board, document)),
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
        ("marks of the stars", () => StarMarks.Place(Screen.StarPanel, Board.StarScores.PlaceMarks())),
        ("number of things", () => contents = LevelContents.OfThings(document)),
        ("counts of the things", () => new ThingRows(Board, document).ReadCounts(contents)),
        ("timer bombs", () => Board.TimerBombs.Read(document)),
        ("extra time", () => Board.ExtraTimes.Read(document)),
        ("extra moves", () => Board.ExtraMoves.Read(document)),
        ("bugs", () => Board.Creatures.Read(document)),
        ("spiders", () => Board.Spiders.Read(document)),
        ("spiders from above", () => Board.SpiderArrivals.Read(document)),
        ("frogs", () => Board.Frogs.Read(document)),
        ("jelly monsters", () => Board.JellyMonsters.Read(document, contents)),
        ("jelly monsters from outside", () => Board.JellyMonsterArrivals.Read(document)),
        ("bees", () => Board.HoneyBees.Read(document)),
        ("honey jars of surprises", () => Board.SurpriseHoneyJars.Read(document)),
        ("ice bags", () => Board.IceBagNumbers.Read(document, contents)),
        ("candy bags", () => Board.CandyBags.Read(document)),
        ("gift boxes", () => Board.GiftBoxes.Read(document)),
        ("party packs", () => Board.PartyPacks.Read(document)),
        ("surprises", () => Board.Surprises.Read(document)),
        ("gifts of surprises", () => Board.SurpriseGifts.Read(document)),
        ("mysteries", () => Board.Mysteries.Read(document)),
        ("doughnuts", () => Board.Doughnuts.Read(document)),
        ("cups of ice cream", () => Board.IceCreamCups.Read(document)),
        ("rocket boxes", () => Board.RocketBoxes.Read(document, contents)),
        ("power generators", () => Board.PowerGenerators.Read(document)),
        ("big counters", () => Board.CounterStones.Read(document)),
        ("attacks of the boss", () => Board.BossSnowballs.ReadAttacks(document)),
        ("colours that hurt the boss", () => Board.Boss.ReadColours(document)),
        ("colours of the stages", () => Board.ColourStages.Read(document)),
        ("colours in play", () => Board.ColourChoice.Choose(document)),
        ("spare sweets", Board.SpareSweets.MakeAll),
        ("first colours", PickFirstColours),

        // The cells, and what lies on them. Under large objects cells have other codes, so their places come first.
        ("places of hidden objects", () => Board.HiddenObjects.FindCells(document)),
        ("places of bears", () => Board.Bears.FindCells(document)),
        ("cells", MakeCells),
        ("hidden objects", Board.HiddenObjects.PlaceAll),
        ("bears", Board.Bears.PlaceAll),
        ("jam slices", () => Board.JamSlices.PlaceAll(document)),
        ("counts of the orders", () => Board.Goals.Complete(document, contents)),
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
        ("things in the rows", () => new ThingRows(Board, document).PlaceAll()),

        // What is seen around and between the cells. The rows of the goals need all the counts from above.
        ("rows of the goals", () => new GoalSetUp(Board, Screen, document, contents).ShowAll()),
        ("exits of ice bags", () => Board.IceBagExits.Read(document)),
        ("entries of ice bags", () => Board.IceBagEntries.Read(document)),
        ("boss", () => BossOnScreen.SetUp(Board, Screen, document)),
        ("sticks", () => Board.Sticks.PlaceAll(document)),
        ("background", () => Board.CellMaker.AddBackground()),
        ("lanes", () => LaneLook.ShowAll(Board)),
        ("frame", () => new BoardFrame(Board.Grid).Draw()),
        ("exit of ingredients", Board.IngredientExits.ShowArrows),
        ("teleports", () => Board.Teleports.Read(document)),
        ("exits of candy bags", Board.CandyBagExits.MarkExits),
        ("machines for ice bags", Board.IceBagExits.ShowMachines),
        ("saucers", () => Board.JellyMonsterSaucers.PlaceAll(document, contents)),
        ("place of the board", ShowBoard),
    ];

    protected override void OnCreate()
    {
        // The start of a level before may have failed and left its reader behind.
        if (Instance != null && Instance != this)
            Destroy(Instance!);
        Instance = this;
    }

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

    /// <summary>Called when the cells know their neighbours: the board must begin with a possible move.</summary>
    internal void EnsureMove()
    {
        if (HintFinder.Instance != null)
            new FirstMove(Board, FirstColours, fixedColours).Ensure();
    }

    /// <summary>The level turned out to be faulty. The next try gets another form of it, if there is one.</summary>
    internal void PassOver()
    {
        if (source is not null)
            LevelForms.PassOver(source);
    }

    // ---- Steps that need more than a line ----

    private void OpenDocument()
    {
        source = LevelSource.OfCurrentLevel();
        // The player's records need the name and form of the level.
        Screen.NoteSource(source);
        if (source.Document is not { Root: not null } found)
            throw new LevelException(
                GameEditor.IsMakingLevels ? $"Level-{EditedLevel.FullName}" : LevelSource.CurrentName,
                "there is no document that can be read"
            );
        Board.Document = document = new LevelDocument(found);
    }

    private void PickFirstColours()
    {
        fixedColours = new FixedColours(document, Board.Grid.ColumnCount);
        FirstColours = new FirstColours(Board, fixedColours);
        FirstColours.PickAll();
    }

    private void MakeCells()
    {
        var cells = new CellRows(Board, document, FirstColours);
        cells.MakeAll();
        contents = contents.WithCells(cells.CodeCounts);

        // From now on the board knows how much jelly and how many stones it has.
        Board.Grid.Complete();
        Board.Jelly.Begin();
        Board.Stones.Begin();
    }

    private void ShowBoard()
    {
        // The board runs this routine, as the reader is removed below.
        Board.StartRoutine(Board.BeltLight.RunForever());
        var root = LevelController.Instance!.BoardRoot!;
        var isIntro = LevelScreen.IsIntroLevel && !LevelScreen.IsSeasonLevel;
        StartPlace.Set(Board, root, holder: Object, isIntro);
        IntroDecoration.Remove(root);
        if (isIntro)
        {
            IntroDecoration.AddPictures(root);
            CallLater(nameof(AddIntroStars), IntroStarsDelay);
        }

        root.SetActive(true);
        Moments.LevelStarted(new StartedLevel(UserProfile.CurrentLevel, UserProfile.PlayedEventName));
        Destroy(this, RemovalDelay);
    }

    public void AddIntroStars() => IntroDecoration.AddStars();
}
