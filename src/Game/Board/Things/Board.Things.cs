namespace Pelloria.Game;

/// <summary>
/// The things that can lie on a board, by name. Each kind has a class with its rules. Some have further classes for
/// their places, steps or flights, such as <see cref="BirdPlaces"/> and <see cref="BirdFlight"/> beside
/// <see cref="Birds"/>. The board makes the one object of each class when it is first asked for.
/// </summary>
public partial class Board
{
    public Bears Bears => field ??= Create<Bears>();

    public BeltLight BeltLight => field ??= Create<BeltLight>();

    public BigBombBurst BigBombBurst => field ??= Create<BigBombBurst>();

    public BigBombPlaces BigBombPlaces => field ??= Create<BigBombPlaces>();

    public BigBombRings BigBombRings => field ??= Create<BigBombRings>();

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

    public CandyBagSteps CandyBagSteps => field ??= Create<CandyBagSteps>();

    public CandyBags CandyBags => field ??= Create<CandyBags>();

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

    public CounterSteps CounterSteps => field ??= Create<CounterSteps>();

    public CounterStones CounterStones => field ??= Create<CounterStones>();

    public Counters Counters => field ??= Create<Counters>();

    public CreatureJumps CreatureJumps => field ??= Create<CreatureJumps>();

    public Creatures Creatures => field ??= Create<Creatures>();

    public DoughnutBoxes DoughnutBoxes => field ??= Create<DoughnutBoxes>();

    public Doughnuts Doughnuts => field ??= Create<Doughnuts>();

    public Eggs Eggs => field ??= Create<Eggs>();

    public ExtraMoves ExtraMoves => field ??= Create<ExtraMoves>();

    public ExtraTimes ExtraTimes => field ??= Create<ExtraTimes>();

    public Flowers Flowers => field ??= Create<Flowers>();

    public FrogMoods FrogMoods => field ??= Create<FrogMoods>();

    public FrogRefill FrogRefill => field ??= Create<FrogRefill>();

    public Frogs Frogs => field ??= Create<Frogs>();

    public FrozenFruits FrozenFruits => field ??= Create<FrozenFruits>();

    public GhostArrivals GhostArrivals => field ??= Create<GhostArrivals>();

    public GhostCounts GhostCounts => field ??= Create<GhostCounts>();

    public GhostSweets GhostSweets => field ??= Create<GhostSweets>();

    public GiftBoxContents GiftBoxContents => field ??= Create<GiftBoxContents>();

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

    public IceBagCounts IceBagCounts => field ??= Create<IceBagCounts>();

    public IceBagEntries IceBagEntries => field ??= Create<IceBagEntries>();

    public IceBagExits IceBagExits => field ??= Create<IceBagExits>();

    public IceBagGifts IceBagGifts => field ??= Create<IceBagGifts>();

    public IceBagNumbers IceBagNumbers => field ??= Create<IceBagNumbers>();

    public IceBagSteps IceBagSteps => field ??= Create<IceBagSteps>();

    public IceBagSwaps IceBagSwaps => field ??= Create<IceBagSwaps>();

    public IceBags IceBags => field ??= Create<IceBags>();

    public IceCreamCups IceCreamCups => field ??= Create<IceCreamCups>();

    public IceCreamDelivery IceCreamDelivery => field ??= Create<IceCreamDelivery>();

    public IceCreamMachines IceCreamMachines => field ??= Create<IceCreamMachines>();

    public IngredientExits IngredientExits => field ??= Create<IngredientExits>();

    public IngredientFlights IngredientFlights => field ??= Create<IngredientFlights>();

    public Ingredients Ingredients => field ??= Create<Ingredients>();

    public JamSlices JamSlices => field ??= Create<JamSlices>();

    public Jelly Jelly => field ??= Create<Jelly>();

    public JellyBears JellyBears => field ??= Create<JellyBears>();

    public JellyMonsterArrivals JellyMonsterArrivals => field ??= Create<JellyMonsterArrivals>();

    public JellyMonsterEntry JellyMonsterEntry => field ??= Create<JellyMonsterEntry>();

    public JellyMonsterEscape JellyMonsterEscape => field ??= Create<JellyMonsterEscape>();

    public JellyMonsterPaths JellyMonsterPaths => field ??= Create<JellyMonsterPaths>();

    public JellyMonsterSaucers JellyMonsterSaucers => field ??= Create<JellyMonsterSaucers>();

    public JellyMonsterSteps JellyMonsterSteps => field ??= Create<JellyMonsterSteps>();

    public JellyMonsters JellyMonsters => field ??= Create<JellyMonsters>();

    public LaidCovers LaidCovers => field ??= Create<LaidCovers>();

    public LandedSweets LandedSweets => field ??= Create<LandedSweets>();

    public LayerStacks LayerStacks => field ??= Create<LayerStacks>();

    public Licorices Licorices => field ??= Create<Licorices>();

    public LockKeys LockKeys => field ??= Create<LockKeys>();

    public LockerCakeFlight LockerCakeFlight => field ??= Create<LockerCakeFlight>();

    public LockerCakes LockerCakes => field ??= Create<LockerCakes>();

    public Locks Locks => field ??= Create<Locks>();

    public MineGroups MineGroups => field ??= Create<MineGroups>();

    public Mines Mines => field ??= Create<Mines>();

    public Mysteries Mysteries => field ??= Create<Mysteries>();

    public Chameleons Chameleons => field ??= Create<Chameleons>();

    public Ovens Ovens => field ??= Create<Ovens>();

    public Painters Painters => field ??= Create<Painters>();

    public PartyPackSpecials PartyPackSpecials => field ??= Create<PartyPackSpecials>();

    public PartyPacks PartyPacks => field ??= Create<PartyPacks>();

    public PineappleDishes PineappleDishes => field ??= Create<PineappleDishes>();

    public Pineapples Pineapples => field ??= Create<Pineapples>();

    public PlusCells PlusCells => field ??= Create<PlusCells>();

    public PopsicleFigure PopsicleFigure => field ??= Create<PopsicleFigure>();

    public PopsicleFlight PopsicleFlight => field ??= Create<PopsicleFlight>();

    public PopsicleIce PopsicleIce => field ??= Create<PopsicleIce>();

    public Popsicles Popsicles => field ??= Create<Popsicles>();

    public PositiveAreas PositiveAreas => field ??= Create<PositiveAreas>();

    public PowerBreakers PowerBreakers => field ??= Create<PowerBreakers>();

    public PowerGenerators PowerGenerators => field ??= Create<PowerGenerators>();

    public PretzelFlights PretzelFlights => field ??= Create<PretzelFlights>();

    public PretzelJars PretzelJars => field ??= Create<PretzelJars>();

    public Pretzels Pretzels => field ??= Create<Pretzels>();

    public RainbowGenerators RainbowGenerators => field ??= Create<RainbowGenerators>();

    public ReturningCandyBags ReturningCandyBags => field ??= Create<ReturningCandyBags>();

    public RingCakeFlight RingCakeFlight => field ??= Create<RingCakeFlight>();

    public RingMaker RingMaker => field ??= Create<RingMaker>();

    public RingSlotFlights RingSlotFlights => field ??= Create<RingSlotFlights>();

    public Rings Rings => field ??= Create<Rings>();

    public RocketBoxPaint RocketBoxPaint => field ??= Create<RocketBoxPaint>();

    public RocketBoxes RocketBoxes => field ??= Create<RocketBoxes>();

    public SnowOnBoard SnowOnBoard => field ??= Create<SnowOnBoard>();

    public SnowThaw SnowThaw => field ??= Create<SnowThaw>();

    public SpiderArrivals SpiderArrivals => field ??= Create<SpiderArrivals>();

    public SpiderWebs SpiderWebs => field ??= Create<SpiderWebs>();

    public Spiders Spiders => field ??= Create<Spiders>();

    public SpreadJams SpreadJams => field ??= Create<SpreadJams>();

    public Stars Stars => field ??= Create<Stars>();

    public StickHits StickHits => field ??= Create<StickHits>();

    public Sticks Sticks => field ??= Create<Sticks>();

    public StoneBreaks StoneBreaks => field ??= Create<StoneBreaks>();

    public Stones Stones => field ??= Create<Stones>();

    public SurpriseCovers SurpriseCovers => field ??= Create<SurpriseCovers>();

    public SurpriseGifts SurpriseGifts => field ??= Create<SurpriseGifts>();

    public SurpriseHoneyJars SurpriseHoneyJars => field ??= Create<SurpriseHoneyJars>();

    public SurpriseObstacles SurpriseObstacles => field ??= Create<SurpriseObstacles>();

    public Surprises Surprises => field ??= Create<Surprises>();

    public SweetCollectors SweetCollectors => field ??= Create<SweetCollectors>();

    public SweetCounts SweetCounts => field ??= Create<SweetCounts>();

    public Sweets Sweets => field ??= Create<Sweets>();

    public TimerBombs TimerBombs => field ??= Create<TimerBombs>();

    public TrayIce TrayIce => field ??= Create<TrayIce>();

    public Trays Trays => field ??= Create<Trays>();

    public WaterDropFlight WaterDropFlight => field ??= Create<WaterDropFlight>();

    public WaterDrops WaterDrops => field ??= Create<WaterDrops>();

    public WobbleToys WobbleToys => field ??= Create<WobbleToys>();

    public WormCages WormCages => field ??= Create<WormCages>();

    public WormEscape WormEscape => field ??= Create<WormEscape>();

    public Worms Worms => field ??= Create<Worms>();

    public CandyBagEntries CandyBagEntries => field ??= Create<CandyBagEntries>();

    public DoorFlight DoorFlight => field ??= Create<DoorFlight>();

    public TimedConveyors TimedConveyors => field ??= Create<TimedConveyors>();

    public HiddenObjectPlaces HiddenObjectPlaces => field ??= Create<HiddenObjectPlaces>();

    public CookieFlight CookieFlight => field ??= Create<CookieFlight>();

    public PopsiclePlaces PopsiclePlaces => field ??= Create<PopsiclePlaces>();
}
