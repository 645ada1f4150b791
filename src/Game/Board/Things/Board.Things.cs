namespace Pelloria.Game;

/// <summary>
/// The things that can lie on a board. Each kind has a class with its rules, and the board makes the one object of it
/// when it is first asked for.
/// </summary>
public partial class Board
{
    public Bears Bears => field ??= Create<Bears>();

    public BeltLight BeltLight => field ??= Create<BeltLight>();

    public BigBombRings BigBombRings => field ??= Create<BigBombRings>();

    public BigBombBurst BigBombBurst => field ??= Create<BigBombBurst>();

    public BigBombPlaces BigBombPlaces => field ??= Create<BigBombPlaces>();

    public BigBombs BigBombs => field ??= Create<BigBombs>();

    public BigWormPlaces BigWormPlaces => field ??= Create<BigWormPlaces>();

    public BigWorms BigWorms => field ??= Create<BigWorms>();

    public BirdFlight BirdFlight => field ??= Create<BirdFlight>();

    public BirdGlass BirdGlass => field ??= Create<BirdGlass>();

    public BirdPlaces BirdPlaces => field ??= Create<BirdPlaces>();

    public Birds Birds => field ??= Create<Birds>();

    public BugSteps BugSteps => field ??= Create<BugSteps>();

    public Butterflies Butterflies => field ??= Create<Butterflies>();

    public Cages Cages => field ??= Create<Cages>();

    public CandyBagBurst CandyBagBurst => field ??= Create<CandyBagBurst>();

    public CandyBagExits CandyBagExits => field ??= Create<CandyBagExits>();

    public CandyBags CandyBags => field ??= Create<CandyBags>();

    public CandyBagSteps CandyBagSteps => field ??= Create<CandyBagSteps>();

    public Clouds Clouds => field ??= Create<Clouds>();

    public CollectorJars CollectorJars => field ??= Create<CollectorJars>();

    public ColourGenerators ColourGenerators => field ??= Create<ColourGenerators>();

    public ConeFlight ConeFlight => field ??= Create<ConeFlight>();

    public ConePlaces ConePlaces => field ??= Create<ConePlaces>();

    public Cones Cones => field ??= Create<Cones>();

    public ConveyorAir ConveyorAir => field ??= Create<ConveyorAir>();

    public ConveyorLamps ConveyorLamps => field ??= Create<ConveyorLamps>();

    public Conveyors Conveyors => field ??= Create<Conveyors>();

    public CookieDollFlight CookieDollFlight => field ??= Create<CookieDollFlight>();

    public CookieDolls CookieDolls => field ??= Create<CookieDolls>();

    public CookieJars CookieJars => field ??= Create<CookieJars>();

    public Counters Counters => field ??= Create<Counters>();

    public CounterSteps CounterSteps => field ??= Create<CounterSteps>();

    public CounterStones CounterStones => field ??= Create<CounterStones>();

    public CreatureJumps CreatureJumps => field ??= Create<CreatureJumps>();

    public Creatures Creatures => field ??= Create<Creatures>();

    public Doughnuts Doughnuts => field ??= Create<Doughnuts>();

    public Eggs Eggs => field ??= Create<Eggs>();

    public ExtraMoves ExtraMoves => field ??= Create<ExtraMoves>();

    public ExtraTimes ExtraTimes => field ??= Create<ExtraTimes>();

    public Flowers Flowers => field ??= Create<Flowers>();

    public FrogMoods FrogMoods => field ??= Create<FrogMoods>();

    public FrogRefill FrogRefill => field ??= Create<FrogRefill>();

    public Frogs Frogs => field ??= Create<Frogs>();

    public FrozenFruits FrozenFruits => field ??= Create<FrozenFruits>();

    public GhostCounts GhostCounts => field ??= Create<GhostCounts>();

    public GhostSweets GhostSweets => field ??= Create<GhostSweets>();

    public GiftBoxes GiftBoxes => field ??= Create<GiftBoxes>();

    public HiddenObjectFlight HiddenObjectFlight => field ??= Create<HiddenObjectFlight>();

    public HiddenObjectPaper HiddenObjectPaper => field ??= Create<HiddenObjectPaper>();

    public HiddenObjects HiddenObjects => field ??= Create<HiddenObjects>();

    public HoneyBeeThrows HoneyBeeThrows => field ??= Create<HoneyBeeThrows>();

    public HoneyBees HoneyBees => field ??= Create<HoneyBees>();

    public HoneyJarBursts HoneyJarBursts => field ??= Create<HoneyJarBursts>();

    public HoneyJarFlights HoneyJarFlights => field ??= Create<HoneyJarFlights>();

    public HoneyJars HoneyJars => field ??= Create<HoneyJars>();

    public HoneycombFlights HoneycombFlights => field ??= Create<HoneycombFlights>();

    public HoneycombPlaces HoneycombPlaces => field ??= Create<HoneycombPlaces>();

    public Honeycombs Honeycombs => field ??= Create<Honeycombs>();

    public IceBagEntries IceBagEntries => field ??= Create<IceBagEntries>();

    public IceBagExits IceBagExits => field ??= Create<IceBagExits>();

    public IceBagFlights IceBagFlights => field ??= Create<IceBagFlights>();

    public IceBagGifts IceBagGifts => field ??= Create<IceBagGifts>();

    public IceBagNumbers IceBagNumbers => field ??= Create<IceBagNumbers>();

    public IceBags IceBags => field ??= Create<IceBags>();

    public IceBagSteps IceBagSteps => field ??= Create<IceBagSteps>();

    public IceCreamCups IceCreamCups => field ??= Create<IceCreamCups>();

    public IceCreamDelivery IceCreamDelivery => field ??= Create<IceCreamDelivery>();

    public IceCreamMachines IceCreamMachines => field ??= Create<IceCreamMachines>();

    public IngredientExits IngredientExits => field ??= Create<IngredientExits>();

    public Ingredients Ingredients => field ??= Create<Ingredients>();

    public JamSlices JamSlices => field ??= Create<JamSlices>();

    public Jelly Jelly => field ??= Create<Jelly>();

    public JellyBears JellyBears => field ??= Create<JellyBears>();

    public JellyMonsters JellyMonsters => field ??= Create<JellyMonsters>();

    public JellyMonsterArrivals JellyMonsterArrivals => field ??= Create<JellyMonsterArrivals>();

    public JellyMonsterEntry JellyMonsterEntry => field ??= Create<JellyMonsterEntry>();

    public JellyMonsterEscape JellyMonsterEscape => field ??= Create<JellyMonsterEscape>();

    public JellyMonsterPaths JellyMonsterPaths => field ??= Create<JellyMonsterPaths>();

    public JellyMonsterSaucers JellyMonsterSaucers => field ??= Create<JellyMonsterSaucers>();

    public JellyMonsterSteps JellyMonsterSteps => field ??= Create<JellyMonsterSteps>();

    public LockKeys LockKeys => field ??= Create<LockKeys>();

    public Licorices Licorices => field ??= Create<Licorices>();

    public Locks Locks => field ??= Create<Locks>();

    public LockerCakes LockerCakes => field ??= Create<LockerCakes>();

    public LockerCakeFlight LockerCakeFlight => field ??= Create<LockerCakeFlight>();

    public Mines Mines => field ??= Create<Mines>();

    public MineGroups MineGroups => field ??= Create<MineGroups>();

    public Mysteries Mysteries => field ??= Create<Mysteries>();

    public ObjectAs ObjectAs => field ??= Create<ObjectAs>();

    public Ovens Ovens => field ??= Create<Ovens>();

    public Painters Painters => field ??= Create<Painters>();

    public PartyPacks PartyPacks => field ??= Create<PartyPacks>();

    public PartyPackSpecials PartyPackSpecials => field ??= Create<PartyPackSpecials>();

    public PineappleDishes PineappleDishes => field ??= Create<PineappleDishes>();

    public Pineapples Pineapples => field ??= Create<Pineapples>();

    public PlusCells PlusCells => field ??= Create<PlusCells>();

    public Popsicles Popsicles => field ??= Create<Popsicles>();

    public PopsicleFigure PopsicleFigure => field ??= Create<PopsicleFigure>();

    public PopsicleFlight PopsicleFlight => field ??= Create<PopsicleFlight>();

    public PopsicleIce PopsicleIce => field ??= Create<PopsicleIce>();

    public PositiveAreas PositiveAreas => field ??= Create<PositiveAreas>();

    public PowerBreakers PowerBreakers => field ??= Create<PowerBreakers>();

    public PowerGenerators PowerGenerators => field ??= Create<PowerGenerators>();

    public PretzelFlights PretzelFlights => field ??= Create<PretzelFlights>();

    public PretzelJars PretzelJars => field ??= Create<PretzelJars>();

    public Pretzels Pretzels => field ??= Create<Pretzels>();

    public RainbowGenerators RainbowGenerators => field ??= Create<RainbowGenerators>();

    public RingCakeFlight RingCakeFlight => field ??= Create<RingCakeFlight>();

    public RingMaker RingMaker => field ??= Create<RingMaker>();

    public RingSlotFlights RingSlotFlights => field ??= Create<RingSlotFlights>();

    public Rings Rings => field ??= Create<Rings>();

    public ReturningCandyBags ReturningCandyBags => field ??= Create<ReturningCandyBags>();

    public RocketBoxes RocketBoxes => field ??= Create<RocketBoxes>();

    public RocketBoxPaint RocketBoxPaint => field ??= Create<RocketBoxPaint>();

    public LaidCovers LaidCovers => field ??= Create<LaidCovers>();

    public LandedSweets LandedSweets => field ??= Create<LandedSweets>();

    public LayerStacks LayerStacks => field ??= Create<LayerStacks>();

    public SnowOnBoard SnowOnBoard => field ??= Create<SnowOnBoard>();

    public SnowThaw SnowThaw => field ??= Create<SnowThaw>();

    public Spiders Spiders => field ??= Create<Spiders>();

    public SpiderArrivals SpiderArrivals => field ??= Create<SpiderArrivals>();

    public SpiderWebs SpiderWebs => field ??= Create<SpiderWebs>();

    public SpreadJams SpreadJams => field ??= Create<SpreadJams>();

    public Stars Stars => field ??= Create<Stars>();

    public Sticks Sticks => field ??= Create<Sticks>();

    public StickHits StickHits => field ??= Create<StickHits>();

    public Stones Stones => field ??= Create<Stones>();

    public StoneBreaks StoneBreaks => field ??= Create<StoneBreaks>();

    public SurpriseHoneyJars SurpriseHoneyJars => field ??= Create<SurpriseHoneyJars>();

    public Surprises Surprises => field ??= Create<Surprises>();

    public SurpriseCovers SurpriseCovers => field ??= Create<SurpriseCovers>();

    public SurpriseGifts SurpriseGifts => field ??= Create<SurpriseGifts>();

    public SurpriseObstacles SurpriseObstacles => field ??= Create<SurpriseObstacles>();

    public Sweets Sweets => field ??= Create<Sweets>();

    public SweetCollectors SweetCollectors => field ??= Create<SweetCollectors>();

    public SweetCounts SweetCounts => field ??= Create<SweetCounts>();

    public TimerBombs TimerBombs => field ??= Create<TimerBombs>();

    public Trays Trays => field ??= Create<Trays>();

    public TrayIce TrayIce => field ??= Create<TrayIce>();

    public WaterDrops WaterDrops => field ??= Create<WaterDrops>();

    public WaterDropFlight WaterDropFlight => field ??= Create<WaterDropFlight>();

    public WobbleToys WobbleToys => field ??= Create<WobbleToys>();

    public WormCages WormCages => field ??= Create<WormCages>();

    public Worms Worms => field ??= Create<Worms>();

    public WormEscape WormEscape => field ??= Create<WormEscape>();

    /// <summary>All parts of the board. Those that it has not needed yet are made now.</summary>
    internal IEnumerable<PartOfBoard> Parts =>
        typeof(Board)
            .GetProperties()
            .Where(property => property.PropertyType.IsSubclassOf(typeof(PartOfBoard)))
            .Select(property => (PartOfBoard)property.GetValue(this)!);

    internal T Create<T>()
        where T : PartOfBoard, new()
    {
        var thing = new T();
        thing.Join(this);
        TrackFields(thing);
        return thing;
    }
}
