namespace Pelloria.Game;

/// <summary>All things that are classes of their own.</summary>
public partial class GamePlay
{
    public BigBombRings BigBombRings => field ??= Join<BigBombRings>();

    public BigBombs BigBombs => field ??= Join<BigBombs>();

    public BigWorms BigWorms => field ??= Join<BigWorms>();

    public Birds Birds => field ??= Join<Birds>();

    public Butterflies Butterflies => field ??= Join<Butterflies>();

    public Cages Cages => field ??= Join<Cages>();

    public CandyBags CandyBags => field ??= Join<CandyBags>();

    public Clouds Clouds => field ??= Join<Clouds>();

    public ColourGenerators ColourGenerators => field ??= Join<ColourGenerators>();

    public Cones Cones => field ??= Join<Cones>();

    public Conveyors Conveyors => field ??= Join<Conveyors>();

    public CookieJars CookieJars => field ??= Join<CookieJars>();

    public Counters Counters => field ??= Join<Counters>();

    public Creatures Creatures => field ??= Join<Creatures>();

    public Doughnuts Doughnuts => field ??= Join<Doughnuts>();

    public Eggs Eggs => field ??= Join<Eggs>();

    public Flowers Flowers => field ??= Join<Flowers>();

    public Frogs Frogs => field ??= Join<Frogs>();

    public FrozenFruits FrozenFruits => field ??= Join<FrozenFruits>();

    public FruitSlicers FruitSlicers => field ??= Join<FruitSlicers>();

    public GhostSweets GhostSweets => field ??= Join<GhostSweets>();

    public GiftBoxes GiftBoxes => field ??= Join<GiftBoxes>();

    public HiddenObjects HiddenObjects => field ??= Join<HiddenObjects>();

    public HoneyBees HoneyBees => field ??= Join<HoneyBees>();

    public HoneyJars HoneyJars => field ??= Join<HoneyJars>();

    public Honeycombs Honeycombs => field ??= Join<Honeycombs>();

    public IceBags IceBags => field ??= Join<IceBags>();

    public IceCreamMachines IceCreamMachines => field ??= Join<IceCreamMachines>();

    public Ingredients Ingredients => field ??= Join<Ingredients>();

    public JamSlices JamSlices => field ??= Join<JamSlices>();

    public JellyMonsters JellyMonsters => field ??= Join<JellyMonsters>();

    public KeysAndLocks KeysAndLocks => field ??= Join<KeysAndLocks>();

    public Licorices Licorices => field ??= Join<Licorices>();

    public LockerCakes LockerCakes => field ??= Join<LockerCakes>();

    public Mines Mines => field ??= Join<Mines>();

    public Mysteries Mysteries => field ??= Join<Mysteries>();

    public Ovens Ovens => field ??= Join<Ovens>();

    public Painters Painters => field ??= Join<Painters>();

    public PartyPacks PartyPacks => field ??= Join<PartyPacks>();

    public Popsicles Popsicles => field ??= Join<Popsicles>();

    public PowerBreakers PowerBreakers => field ??= Join<PowerBreakers>();

    public PowerGenerators PowerGenerators => field ??= Join<PowerGenerators>();

    public PretzelJars PretzelJars => field ??= Join<PretzelJars>();

    public RainbowGenerators RainbowGenerators => field ??= Join<RainbowGenerators>();

    public Rings Rings => field ??= Join<Rings>();

    public RocketBoxes RocketBoxes => field ??= Join<RocketBoxes>();

    public SixLayers SixLayers => field ??= Join<SixLayers>();

    public SnowOnBoard SnowOnBoard => field ??= Join<SnowOnBoard>();

    public Spiders Spiders => field ??= Join<Spiders>();

    public SpreadJams SpreadJams => field ??= Join<SpreadJams>();

    public Stars Stars => field ??= Join<Stars>();

    public Surprises Surprises => field ??= Join<Surprises>();

    public TimesAndMoves TimesAndMoves => field ??= Join<TimesAndMoves>();

    public Trays Trays => field ??= Join<Trays>();

    public WobbleToys WobbleToys => field ??= Join<WobbleToys>();

    public Worms Worms => field ??= Join<Worms>();

    /// <summary>Also those that this board has not met yet.</summary>
    internal IEnumerable<ThingOnBoard> Things => typeof(GamePlay).GetProperties()
        .Where(property => property.PropertyType.IsSubclassOf(typeof(ThingOnBoard))).Select(property => (ThingOnBoard)property.GetValue(this)!);

    private T Join<T>() where T : ThingOnBoard, new()
    {
        var thing = new T();
        thing.Join(this);
        KeepFresh(thing);
        return thing;
    }
}
