/*
 * Gives the things of a board one shared object per class, created at the first request and then
 * kept. The things reach one another through these properties, so state such as the list of birds
 * in Birds or the intervals in Creatures is the same for whoever asks. No order of creation is
 * written down here: it follows from who asks first, often while another thing is already at work.
 * Asking is itself what creates, so even a plain question to a thing that the level lacks makes
 * its object, which then has to answer sensibly from its empty state.
 */
namespace Pelloria.Game;

/// <summary>
/// The things that can lie on a board, by name. Each kind has a class with its rules. Some have further classes for
/// their places, steps or flights, such as <see cref="BirdPlaces"/> beside <see cref="Birds"/>; those that only one
/// thing needs belong to it. The board makes the one object of each class when it is first asked for.
/// </summary>
public partial class Board
{
    // ---- Sweets, and what is matched like them ----

    public Sweets Sweets => field ??= Create<Sweets>();

    /// <summary>
    /// The backing field can be reached from nowhere but this getter, so no other code can replace
    /// or clear the object: its state lasts as long as the board. The field is set only after
    /// Create has returned. Code that runs inside Create must therefore not ask for this same
    /// property, since it would still find null there and start a second creation. The same holds
    /// for the other properties here.
    /// </summary>
    public SweetCounts SweetCounts => field ??= Create<SweetCounts>();

    public LandedSweets LandedSweets => field ??= Create<LandedSweets>();

    public SweetCollectors SweetCollectors => field ??= Create<SweetCollectors>();

    public Chameleons Chameleons => field ??= Create<Chameleons>();

    public CookieDolls CookieDolls => field ??= Create<CookieDolls>();

    public Doughnuts Doughnuts => field ??= Create<Doughnuts>();

    public DoughnutBoxes DoughnutBoxes => field ??= Create<DoughnutBoxes>();

    public Flowers Flowers => field ??= Create<Flowers>();

    public GhostSweets GhostSweets => field ??= Create<GhostSweets>();

    public GhostArrivals GhostArrivals => field ??= Create<GhostArrivals>();

    public GhostCounts GhostCounts => field ??= Create<GhostCounts>();

    public Mysteries Mysteries => field ??= Create<Mysteries>();

    public Stars Stars => field ??= Create<Stars>();

    public WobbleToys WobbleToys => field ??= Create<WobbleToys>();

    // ---- What collects sweets ----

    public CollectorJars CollectorJars => field ??= Create<CollectorJars>();

    public HoneyJars HoneyJars => field ??= Create<HoneyJars>();

    public HoneyJarFlights HoneyJarFlights => field ??= Create<HoneyJarFlights>();

    public Honeycombs Honeycombs => field ??= Create<Honeycombs>();

    public HoneycombPlaces HoneycombPlaces => field ??= Create<HoneycombPlaces>();

    public JamSlices JamSlices => field ??= Create<JamSlices>();

    public Locks Locks => field ??= Create<Locks>();

    public LockKeys LockKeys => field ??= Create<LockKeys>();

    public Pretzels Pretzels => field ??= Create<Pretzels>();

    public PretzelFlights PretzelFlights => field ??= Create<PretzelFlights>();

    public PretzelJars PretzelJars => field ??= Create<PretzelJars>();

    public IceBags IceBags => field ??= Create<IceBags>();

    public IceBagCounts IceBagCounts => field ??= Create<IceBagCounts>();

    public IceBagEntries IceBagEntries => field ??= Create<IceBagEntries>();

    public IceBagExits IceBagExits => field ??= Create<IceBagExits>();

    public IceBagGifts IceBagGifts => field ??= Create<IceBagGifts>();

    public IceBagNumbers IceBagNumbers => field ??= Create<IceBagNumbers>();

    public IceBagSteps IceBagSteps => field ??= Create<IceBagSteps>();

    public LeavingIceBags LeavingIceBags => field ??= Create<LeavingIceBags>();

    // ---- What brings specials, colours or moves ----

    public CandyBags CandyBags => field ??= Create<CandyBags>();

    public CandyBagEntries CandyBagEntries => field ??= Create<CandyBagEntries>();

    public CandyBagExits CandyBagExits => field ??= Create<CandyBagExits>();

    public CandyBagSteps CandyBagSteps => field ??= Create<CandyBagSteps>();

    public ReturningCandyBags ReturningCandyBags => field ??= Create<ReturningCandyBags>();

    public ColourGenerators ColourGenerators => field ??= Create<ColourGenerators>();

    public ExtraMoves ExtraMoves => field ??= Create<ExtraMoves>();

    public ExtraTimes ExtraTimes => field ??= Create<ExtraTimes>();

    public GiftBoxes GiftBoxes => field ??= Create<GiftBoxes>();

    public GiftBoxContents GiftBoxContents => field ??= Create<GiftBoxContents>();

    public HoneyBees HoneyBees => field ??= Create<HoneyBees>();

    public Painters Painters => field ??= Create<Painters>();

    public PartyPacks PartyPacks => field ??= Create<PartyPacks>();

    public PartyPackSpecials PartyPackSpecials => field ??= Create<PartyPackSpecials>();

    public PositiveAreas PositiveAreas => field ??= Create<PositiveAreas>();

    public PowerBreakers PowerBreakers => field ??= Create<PowerBreakers>();

    public PowerGenerators PowerGenerators => field ??= Create<PowerGenerators>();

    public RainbowGenerators RainbowGenerators => field ??= Create<RainbowGenerators>();

    public RocketBoxes RocketBoxes => field ??= Create<RocketBoxes>();

    // ---- What has to be hit or brought to an exit ----

    public Butterflies Butterflies => field ??= Create<Butterflies>();

    public Cages Cages => field ??= Create<Cages>();

    public Ovens Ovens => field ??= Create<Ovens>();

    public DoorFlight DoorFlight => field ??= Create<DoorFlight>();

    public CookieJars CookieJars => field ??= Create<CookieJars>();

    public Counters Counters => field ??= Create<Counters>();

    public CounterSteps CounterSteps => field ??= Create<CounterSteps>();

    public CounterStones CounterStones => field ??= Create<CounterStones>();

    public IceCreamCups IceCreamCups => field ??= Create<IceCreamCups>();

    public IceCreamMachines IceCreamMachines => field ??= Create<IceCreamMachines>();

    public Ingredients Ingredients => field ??= Create<Ingredients>();

    public IngredientExits IngredientExits => field ??= Create<IngredientExits>();

    public IngredientFlights IngredientFlights => field ??= Create<IngredientFlights>();

    public Licorices Licorices => field ??= Create<Licorices>();

    public LockerCakes LockerCakes => field ??= Create<LockerCakes>();

    public Mines Mines => field ??= Create<Mines>();

    public MineGroups MineGroups => field ??= Create<MineGroups>();

    public Pineapples Pineapples => field ??= Create<Pineapples>();

    public TimerBombs TimerBombs => field ??= Create<TimerBombs>();

    // ---- Creatures, and what they leave ----

    public Creatures Creatures => field ??= Create<Creatures>();

    /// <summary>
    /// BugSteps takes its targets from FindTargets and then starts one Jump for each pair of bug
    /// and target, without waiting in between, so several jumps run at once. It waits a fixed time
    /// built on HalfOfFlight instead of waiting for the jumps to end. A change to the length of the
    /// flight therefore also shifts the moment when the board settles after the jumps.
    /// </summary>
    public CreatureJumps CreatureJumps => field ??= Create<CreatureJumps>();

    /// <summary>
    /// The countdown lies on the bug's piece as MoveCount, not in this object. With an interval of
    /// 2, a move takes the count from 2 to 1, and a good bug wakes up. The next move takes it to 0:
    /// the count is set back to 2 and the bug is due. A bug without a count is due at once, because
    /// the missing number is read as 0. Counts are set back before targets are compared with due
    /// bugs, so a jump called off for lack of targets costs a whole interval.
    /// </summary>
    public BugSteps BugSteps => field ??= Create<BugSteps>();

    public Eggs Eggs => field ??= Create<Eggs>();

    /// <summary>
    /// BugSteps passes over spiders when it counts down. Still, bad bugs depend on this object: as
    /// they take off, they read ShouldLaugh here to choose their face, so its value has to be
    /// settled before the bugs begin to jump.
    /// </summary>
    public Spiders Spiders => field ??= Create<Spiders>();

    public SpiderArrivals SpiderArrivals => field ??= Create<SpiderArrivals>();

    public SpiderWebs SpiderWebs => field ??= Create<SpiderWebs>();

    public Frogs Frogs => field ??= Create<Frogs>();

    public JellyMonsters JellyMonsters => field ??= Create<JellyMonsters>();

    public JellyMonsterArrivals JellyMonsterArrivals => field ??= Create<JellyMonsterArrivals>();

    public JellyMonsterEntry JellyMonsterEntry => field ??= Create<JellyMonsterEntry>();

    public JellyMonsterEscape JellyMonsterEscape => field ??= Create<JellyMonsterEscape>();

    public JellyMonsterSaucers JellyMonsterSaucers => field ??= Create<JellyMonsterSaucers>();

    public JellyMonsterSteps JellyMonsterSteps => field ??= Create<JellyMonsterSteps>();

    public Surprises Surprises => field ??= Create<Surprises>();

    public SurpriseCovers SurpriseCovers => field ??= Create<SurpriseCovers>();

    public SurpriseGifts SurpriseGifts => field ??= Create<SurpriseGifts>();

    public SurpriseHoneyJars SurpriseHoneyJars => field ??= Create<SurpriseHoneyJars>();

    // ---- What lies over several cells ----

    public BigBombs BigBombs => field ??= Create<BigBombs>();

    public BigBombPlaces BigBombPlaces => field ??= Create<BigBombPlaces>();

    public BigBombRings BigBombRings => field ??= Create<BigBombRings>();

    public Rings Rings => field ??= Create<Rings>();

    public RingMaker RingMaker => field ??= Create<RingMaker>();

    public RingSlotFlights RingSlotFlights => field ??= Create<RingSlotFlights>();

    public BigWorms BigWorms => field ??= Create<BigWorms>();

    public BigWormPlaces BigWormPlaces => field ??= Create<BigWormPlaces>();

    public WormCages WormCages => field ??= Create<WormCages>();

    public Worms Worms => field ??= Create<Worms>();

    /// <summary>
    /// Holds the list of birds that are still on the board, and a bird stays in it until Collect
    /// has seen it off. If freed cells are filled, a bird over four cells with one glass broken
    /// blocks three of them; otherwise it blocks all four until it has left. In a level without
    /// birds the list is empty: no cell is blocked, BirdsLeft is 0, and Collect ends at once.
    /// </summary>
    public Birds Birds => field ??= Create<Birds>();

    /// <summary>
    /// Birds.Read passes the level document on to this object, but only if the level has the
    /// objective for birds, and only after it has read whether freed cells are filled and whether a
    /// goal counts the birds.
    /// </summary>
    public BirdPlaces BirdPlaces => field ??= Create<BirdPlaces>();

    /// <summary>
    /// Which cells still have glass is recorded in Birds, not read from the pictures. Broken glass
    /// has to be reported through Birds.RemoveGlass; otherwise the cell would go on blocking, and
    /// Collect would pass over its bird for good.
    /// </summary>
    public BirdGlass BirdGlass => field ??= Create<BirdGlass>();

    public Cones Cones => field ??= Create<Cones>();

    public ConePlaces ConePlaces => field ??= Create<ConePlaces>();

    public Popsicles Popsicles => field ??= Create<Popsicles>();

    public PopsiclePlaces PopsiclePlaces => field ??= Create<PopsiclePlaces>();

    public HiddenObjects HiddenObjects => field ??= Create<HiddenObjects>();

    public HiddenObjectPlaces HiddenObjectPlaces => field ??= Create<HiddenObjectPlaces>();

    public Bears Bears => field ??= Create<Bears>();

    public JellyBears JellyBears => field ??= Create<JellyBears>();

    // ---- What a cell is covered with, or made of ----

    public Clouds Clouds => field ??= Create<Clouds>();

    public FrozenFruits FrozenFruits => field ??= Create<FrozenFruits>();

    public Jelly Jelly => field ??= Create<Jelly>();

    public LaidCovers LaidCovers => field ??= Create<LaidCovers>();

    public LayerStacks LayerStacks => field ??= Create<LayerStacks>();

    public SnowOnBoard SnowOnBoard => field ??= Create<SnowOnBoard>();

    public SnowThaw SnowThaw => field ??= Create<SnowThaw>();

    public SpreadJams SpreadJams => field ??= Create<SpreadJams>();

    public Stones Stones => field ??= Create<Stones>();

    public StoneBreaks StoneBreaks => field ??= Create<StoneBreaks>();

    public Sticks Sticks => field ??= Create<Sticks>();

    public StickHits StickHits => field ??= Create<StickHits>();

    public Trays Trays => field ??= Create<Trays>();

    public WaterDrops WaterDrops => field ??= Create<WaterDrops>();

    public PlusCells PlusCells => field ??= Create<PlusCells>();

    // ---- Rows and columns that move ----

    public Conveyors Conveyors => field ??= Create<Conveyors>();

    public ConveyorLamps ConveyorLamps => field ??= Create<ConveyorLamps>();

    public TimedConveyors TimedConveyors => field ??= Create<TimedConveyors>();

    public BeltLight BeltLight => field ??= Create<BeltLight>();
}
