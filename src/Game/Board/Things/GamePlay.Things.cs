/*
 * Gives the board one object for each kind of thing, made when its property is first read and kept
 * from then on. Each getter goes through CreateThing, which builds the object, joins it to this
 * board and hands it to TrackFields. Things finds the properties by reflection and reads each one,
 * so going through it also creates those that nobody has asked for yet. It sees only public
 * properties whose type derives from ThingOnBoard: a new kind needs such a property, or it is left
 * out without an error. Reflection promises no order, so callers must not rely on one.
 */
namespace Pelloria.Game;

/// <summary>All things that are classes of their own.</summary>
public partial class GamePlay
{
    /// <summary>
    /// The backing field is null until the first read, and is filled only when CreateThing has
    /// returned. So a thing that reads its own property while it is being joined would find null
    /// there and start making a second one. Later reads return the same object, which lets a thing
    /// keep its state between calls.
    /// </summary>
    public BigBombRings BigBombRings => field ??= CreateThing<BigBombRings>();

    public BigBombs BigBombs => field ??= CreateThing<BigBombs>();

    public BigWorms BigWorms => field ??= CreateThing<BigWorms>();

    public Birds Birds => field ??= CreateThing<Birds>();

    public Butterflies Butterflies => field ??= CreateThing<Butterflies>();

    public Cages Cages => field ??= CreateThing<Cages>();

    public CandyBags CandyBags => field ??= CreateThing<CandyBags>();

    public Clouds Clouds => field ??= CreateThing<Clouds>();

    public ColourGenerators ColourGenerators => field ??= CreateThing<ColourGenerators>();

    public Cones Cones => field ??= CreateThing<Cones>();

    public Conveyors Conveyors => field ??= CreateThing<Conveyors>();

    public CookieJars CookieJars => field ??= CreateThing<CookieJars>();

    public Counters Counters => field ??= CreateThing<Counters>();

    public Creatures Creatures => field ??= CreateThing<Creatures>();

    public Doughnuts Doughnuts => field ??= CreateThing<Doughnuts>();

    public Eggs Eggs => field ??= CreateThing<Eggs>();

    public Flowers Flowers => field ??= CreateThing<Flowers>();

    public Frogs Frogs => field ??= CreateThing<Frogs>();

    public FrozenFruits FrozenFruits => field ??= CreateThing<FrozenFruits>();

    public FruitSlicers FruitSlicers => field ??= CreateThing<FruitSlicers>();

    public GhostSweets GhostSweets => field ??= CreateThing<GhostSweets>();

    public GiftBoxes GiftBoxes => field ??= CreateThing<GiftBoxes>();

    public HiddenObjects HiddenObjects => field ??= CreateThing<HiddenObjects>();

    public HoneyBees HoneyBees => field ??= CreateThing<HoneyBees>();

    public HoneyJars HoneyJars => field ??= CreateThing<HoneyJars>();

    public Honeycombs Honeycombs => field ??= CreateThing<Honeycombs>();

    public IceBags IceBags => field ??= CreateThing<IceBags>();

    public IceCreamMachines IceCreamMachines => field ??= CreateThing<IceCreamMachines>();

    public Ingredients Ingredients => field ??= CreateThing<Ingredients>();

    public JamSlices JamSlices => field ??= CreateThing<JamSlices>();

    public JellyMonsters JellyMonsters => field ??= CreateThing<JellyMonsters>();

    public KeysAndLocks KeysAndLocks => field ??= CreateThing<KeysAndLocks>();

    public Licorices Licorices => field ??= CreateThing<Licorices>();

    public LockerCakes LockerCakes => field ??= CreateThing<LockerCakes>();

    public Mines Mines => field ??= CreateThing<Mines>();

    public Mysteries Mysteries => field ??= CreateThing<Mysteries>();

    public Ovens Ovens => field ??= CreateThing<Ovens>();

    public Painters Painters => field ??= CreateThing<Painters>();

    public PartyPacks PartyPacks => field ??= CreateThing<PartyPacks>();

    public Popsicles Popsicles => field ??= CreateThing<Popsicles>();

    public PowerBreakers PowerBreakers => field ??= CreateThing<PowerBreakers>();

    public PowerGenerators PowerGenerators => field ??= CreateThing<PowerGenerators>();

    public PretzelJars PretzelJars => field ??= CreateThing<PretzelJars>();

    public RainbowGenerators RainbowGenerators => field ??= CreateThing<RainbowGenerators>();

    public Rings Rings => field ??= CreateThing<Rings>();

    public RocketBoxes RocketBoxes => field ??= CreateThing<RocketBoxes>();

    public SixLayers SixLayers => field ??= CreateThing<SixLayers>();

    public SnowOnBoard SnowOnBoard => field ??= CreateThing<SnowOnBoard>();

    public Spiders Spiders => field ??= CreateThing<Spiders>();

    public SpreadJams SpreadJams => field ??= CreateThing<SpreadJams>();

    public Stars Stars => field ??= CreateThing<Stars>();

    public Surprises Surprises => field ??= CreateThing<Surprises>();

    public TimesAndMoves TimesAndMoves => field ??= CreateThing<TimesAndMoves>();

    public Trays Trays => field ??= CreateThing<Trays>();

    public WobbleToys WobbleToys => field ??= CreateThing<WobbleToys>();

    public Worms Worms => field ??= CreateThing<Worms>();

    /// <summary>Also those that this board has not met yet.</summary>
    internal IEnumerable<ThingOnBoard> Things => typeof(GamePlay).GetProperties()
        .Where(property => property.PropertyType.IsSubclassOf(typeof(ThingOnBoard))).Select(property => (ThingOnBoard)property.GetValue(this)!);

    /// <summary>
    /// The constraint demands a constructor without parameters, so a thing can't know its board
    /// while it is constructed. What needs the board has to wait for Join.
    /// </summary>
    private T CreateThing<T>() where T : ThingOnBoard, new()
    {
        var thing = new T();
        thing.Join(this);
        // Comes after Join, so fields that a thing fills while joining already have their values
        // here.
        TrackFields(thing);
        return thing;
    }
}
