namespace Pelloria.Game;

/// <summary>
/// The rules of the board, each with a state of its own. A board makes each of them when it is first asked for. Its
/// things are in Things/Board.Things.cs.
/// </summary>
public partial class Board
{
    public Grid Grid => field ??= Create<Grid>();

    public MatchFinder MatchFinder => field ??= Create<MatchFinder>();

    public SpareSweets SpareSweets => field ??= Create<SpareSweets>();

    public PieceLook PieceLook => field ??= Create<PieceLook>();

    public SeasonSweets SeasonSweets => field ??= Create<SeasonSweets>();

    public Dimming Dimming => field ??= Create<Dimming>();

    public Praise Praise => field ??= Create<Praise>();

    public PieceMotion PieceMotion => field ??= Create<PieceMotion>();

    public SweetRecycling SweetRecycling => field ??= Create<SweetRecycling>();

    public Spotlight Spotlight => field ??= Create<Spotlight>();

    public BoardSounds BoardSounds => field ??= Create<BoardSounds>();

    public Blasts Blasts => field ??= Create<Blasts>();

    public LineBlast LineBlast => field ??= Create<LineBlast>();

    public SquareBlast SquareBlast => field ??= Create<SquareBlast>();

    public SpecialBlasts SpecialBlasts => field ??= Create<SpecialBlasts>();

    public ColourBombBlast ColourBombBlast => field ??= Create<ColourBombBlast>();

    public ColourBombTargets ColourBombTargets => field ??= Create<ColourBombTargets>();

    public ColourBombTrails ColourBombTrails => field ??= Create<ColourBombTrails>();

    public BlastSounds BlastSounds => field ??= Create<BlastSounds>();

    public BlastWaves BlastWaves => field ??= Create<BlastWaves>();

    public SleepingSweets SleepingSweets => field ??= Create<SleepingSweets>();

    public Combinations Combinations => field ??= Create<Combinations>();

    public SwapMatches SwapMatches => field ??= Create<SwapMatches>();

    public MatchSpecials MatchSpecials => field ??= Create<MatchSpecials>();

    public GatheredSweets GatheredSweets => field ??= Create<GatheredSweets>();

    public Turn Turn => field ??= Create<Turn>();

    public SwapResolution SwapResolution => field ??= Create<SwapResolution>();

    public MoveCounter MoveCounter => field ??= Create<MoveCounter>();

    public SwapMotion SwapMotion => field ??= Create<SwapMotion>();

    public Cascade Cascade => field ??= Create<Cascade>();

    public Winning Winning => field ??= Create<Winning>();

    public Unsettled Unsettled => field ??= Create<Unsettled>();

    public StepHits StepHits => field ??= Create<StepHits>();

    public LayerHits LayerHits => field ??= Create<LayerHits>();

    public Clearing Clearing => field ??= Create<Clearing>();

    public NeighbourHits NeighbourHits => field ??= Create<NeighbourHits>();

    public SweetBursts SweetBursts => field ??= Create<SweetBursts>();

    public BurstSounds BurstSounds => field ??= Create<BurstSounds>();

    public Wires Wires => field ??= Create<Wires>();

    public FreedThings FreedThings => field ??= Create<FreedThings>();

    public BurstJars BurstJars => field ??= Create<BurstJars>();

    public JarSplashes JarSplashes => field ??= Create<JarSplashes>();

    public Gravity Gravity => field ??= Create<Gravity>();

    public Passages Passages => field ??= Create<Passages>();

    public FallForecast FallForecast => field ??= Create<FallForecast>();

    public Refill Refill => field ??= Create<Refill>();

    public SideFill SideFill => field ??= Create<SideFill>();

    public ConveyorRefill ConveyorRefill => field ??= Create<ConveyorRefill>();

    public LargeThings LargeThings => field ??= Create<LargeThings>();

    public Teleports Teleports => field ??= Create<Teleports>();

    public FromTop FromTop => field ??= Create<FromTop>();

    public FromTopRules FromTopRules => field ??= Create<FromTopRules>();

    public FromTopQueue FromTopQueue => field ??= Create<FromTopQueue>();

    public NeededFromTop NeededFromTop => field ??= Create<NeededFromTop>();

    public DropsByMatches DropsByMatches => field ??= Create<DropsByMatches>();

    public EntriesAndExits EntriesAndExits => field ??= Create<EntriesAndExits>();

    public Shuffle Shuffle => field ??= Create<Shuffle>();

    public Specials Specials => field ??= Create<Specials>();

    public SpecialCreation SpecialCreation => field ??= Create<SpecialCreation>();

    public SpecialDressing SpecialDressing => field ??= Create<SpecialDressing>();

    public SpecialLooks SpecialLooks => field ??= Create<SpecialLooks>();

    public RocketSquares RocketSquares => field ??= Create<RocketSquares>();

    public GoalTargets GoalTargets => field ??= Create<GoalTargets>();

    public RocketTargets RocketTargets => field ??= Create<RocketTargets>();

    public Rockets Rockets => field ??= Create<Rockets>();

    public Aim Aim => field ??= Create<Aim>();

    public Boosts Boosts => field ??= Create<Boosts>();

    public BoostEffects BoostEffects => field ??= Create<BoostEffects>();

    public Hammer Hammer => field ??= Create<Hammer>();

    public LockedThings LockedThings => field ??= Create<LockedThings>();

    public SwapPower SwapPower => field ??= Create<SwapPower>();

    public Boss Boss => field ??= Create<Boss>();

    public BossSweets BossSweets => field ??= Create<BossSweets>();

    public BossDamage BossDamage => field ??= Create<BossDamage>();

    public BossStun BossStun => field ??= Create<BossStun>();

    public BossHealing BossHealing => field ??= Create<BossHealing>();

    public BossRocket BossRocket => field ??= Create<BossRocket>();

    public UnusedBossValues UnusedBossValues => field ??= Create<UnusedBossValues>();

    public BossSnowballs BossSnowballs => field ??= Create<BossSnowballs>();

    public SnowballTargets SnowballTargets => field ??= Create<SnowballTargets>();

    public SnowballThrow SnowballThrow => field ??= Create<SnowballThrow>();

    public FrozenLines FrozenLines => field ??= Create<FrozenLines>();

    public ClosingSequence ClosingSequence => field ??= Create<ClosingSequence>();

    public WinPraise WinPraise => field ??= Create<WinPraise>();

    public RemainingMoves RemainingMoves => field ??= Create<RemainingMoves>();

    public MoveStars MoveStars => field ??= Create<MoveStars>();

    public LastSpecials LastSpecials => field ??= Create<LastSpecials>();

    public Victory Victory => field ??= Create<Victory>();

    public ClosingSkip ClosingSkip => field ??= Create<ClosingSkip>();

    public IntroShow IntroShow => field ??= Create<IntroShow>();

    public IntroPortal IntroPortal => field ??= Create<IntroPortal>();

    public Score Score => field ??= Create<Score>();

    public StarScores StarScores => field ??= Create<StarScores>();

    public NewStars NewStars => field ??= Create<NewStars>();

    public NewStarFlight NewStarFlight => field ??= Create<NewStarFlight>();

    public LevelClock LevelClock => field ??= Create<LevelClock>();

    public Goals Goals => field ??= Create<Goals>();

    public GoalProgress GoalProgress => field ??= Create<GoalProgress>();

    public GoalPanel GoalPanel => field ??= Create<GoalPanel>();

    public GoalTicks GoalTicks => field ??= Create<GoalTicks>();

    public OpenOrders OpenOrders => field ??= Create<OpenOrders>();

    public GoalFlights GoalFlights => field ??= Create<GoalFlights>();

    public FlightTimes FlightTimes => field ??= Create<FlightTimes>();

    public SweetCopies SweetCopies => field ??= Create<SweetCopies>();

    public SweetFlights SweetFlights => field ??= Create<SweetFlights>();

    public PowerEffects PowerEffects => field ??= Create<PowerEffects>();

    public Crown Crown => field ??= Create<Crown>();

    public EventCounts EventCounts => field ??= Create<EventCounts>();

    public MoveSearch MoveSearch => field ??= Create<MoveSearch>();

    public MoveHint MoveHint => field ??= Create<MoveHint>();

    public GoalPointer GoalPointer => field ??= Create<GoalPointer>();

    public ColourBag ColourBag => field ??= Create<ColourBag>();

    public ColourChoice ColourChoice => field ??= Create<ColourChoice>();

    public NeededColours NeededColours => field ??= Create<NeededColours>();

    public ColourStages ColourStages => field ??= Create<ColourStages>();

    public SweetMaker SweetMaker => field ??= Create<SweetMaker>();

    public CellThings CellThings => field ??= Create<CellThings>();

    public CellMaker CellMaker => field ??= Create<CellMaker>();

    public PowerUse PowerUse => field ??= Create<PowerUse>();

    public PieceTaps PieceTaps => field ??= Create<PieceTaps>();
}
