namespace Pelloria.Game;

/// <summary>
/// The rules of the board, each with a state of its own. A board makes each of them when it is first asked for. Its
/// things are in Things/Board.Things.cs.
/// </summary>
public partial class Board
{
    // ---- Laying a board out ----

    public CellMaker CellMaker => field ??= Create<CellMaker>();
    public CellThings CellThings => field ??= Create<CellThings>();
    public ColourBag ColourBag => field ??= Create<ColourBag>();
    public ColourChoice ColourChoice => field ??= Create<ColourChoice>();
    public ColourStages ColourStages => field ??= Create<ColourStages>();
    public NeededColours NeededColours => field ??= Create<NeededColours>();
    public SweetMaker SweetMaker => field ??= Create<SweetMaker>();
    public BoardSurroundings BoardSurroundings => field ??= Create<BoardSurroundings>();
    public PlayStart PlayStart => field ??= Create<PlayStart>();
    public LessonCourse LessonCourse => field ??= Create<LessonCourse>();

    // ---- Cells and spare sweets ----

    public Grid Grid => field ??= Create<Grid>();
    public SpareSweets SpareSweets => field ??= Create<SpareSweets>();
    public SweetRecycling SweetRecycling => field ??= Create<SweetRecycling>();

    // ---- A move ----

    public BurstJars BurstJars => field ??= Create<BurstJars>();
    public Cascade Cascade => field ??= Create<Cascade>();
    public Clearing Clearing => field ??= Create<Clearing>();
    public FreedThings FreedThings => field ??= Create<FreedThings>();
    public JarNumbers JarNumbers => field ??= Create<JarNumbers>();
    public JarSplashes JarSplashes => field ??= Create<JarSplashes>();
    public LargeThings LargeThings => field ??= Create<LargeThings>();
    public MoveCounter MoveCounter => field ??= Create<MoveCounter>();
    public MoveCredit MoveCredit => field ??= Create<MoveCredit>();
    public StepHits StepHits => field ??= Create<StepHits>();
    public SweetBursts SweetBursts => field ??= Create<SweetBursts>();
    public Turn Turn => field ??= Create<Turn>();
    public Unsettled Unsettled => field ??= Create<Unsettled>();
    public Winning Winning => field ??= Create<Winning>();

    // ---- Matches ----

    public GatheredSweets GatheredSweets => field ??= Create<GatheredSweets>();
    public MatchFinder MatchFinder => field ??= Create<MatchFinder>();
    public MatchSpecials MatchSpecials => field ??= Create<MatchSpecials>();
    public SwapMatches SwapMatches => field ??= Create<SwapMatches>();

    // ---- Specials ----

    // Specials makes them. SpecialBlasts lets one of them go off, Combinations two that were swapped. LineBlast and
    // SquareBlast are the shapes that blasts have.

    public BlastSounds BlastSounds => field ??= Create<BlastSounds>();
    public BlastTrail BlastTrail => field ??= Create<BlastTrail>();
    public BlastWaves BlastWaves => field ??= Create<BlastWaves>();
    public Blasts Blasts => field ??= Create<Blasts>();
    public ColourBombBlast ColourBombBlast => field ??= Create<ColourBombBlast>();
    public ColourBombTargets ColourBombTargets => field ??= Create<ColourBombTargets>();
    public ColourBombTrails ColourBombTrails => field ??= Create<ColourBombTrails>();
    public Combinations Combinations => field ??= Create<Combinations>();
    public FreezeBlast FreezeBlast => field ??= Create<FreezeBlast>();
    public GoalTargets GoalTargets => field ??= Create<GoalTargets>();
    public LiftedSpecials LiftedSpecials => field ??= Create<LiftedSpecials>();
    public LineBlast LineBlast => field ??= Create<LineBlast>();
    public RocketSquares RocketSquares => field ??= Create<RocketSquares>();
    public RocketTargets RocketTargets => field ??= Create<RocketTargets>();
    public Rockets Rockets => field ??= Create<Rockets>();
    public SleepingSweets SleepingSweets => field ??= Create<SleepingSweets>();
    public SpecialBlasts SpecialBlasts => field ??= Create<SpecialBlasts>();
    public SpecialCreation SpecialCreation => field ??= Create<SpecialCreation>();
    public SpecialDressing SpecialDressing => field ??= Create<SpecialDressing>();
    public SpecialLooks SpecialLooks => field ??= Create<SpecialLooks>();
    public Specials Specials => field ??= Create<Specials>();
    public SquareBlast SquareBlast => field ??= Create<SquareBlast>();

    // ---- Falling ----

    // Gravity lets everything fall, SideFill fills what is left. Refill brings new sweets, and FromTop makes other
    // things of some of them.

    public ConveyorRefill ConveyorRefill => field ??= Create<ConveyorRefill>();
    public DropsByMatches DropsByMatches => field ??= Create<DropsByMatches>();
    public EntriesAndExits EntriesAndExits => field ??= Create<EntriesAndExits>();
    public FallForecast FallForecast => field ??= Create<FallForecast>();
    public FromTop FromTop => field ??= Create<FromTop>();
    public FromTopCountLists FromTopCountLists => field ??= Create<FromTopCountLists>();
    public FromTopQueue FromTopQueue => field ??= Create<FromTopQueue>();
    public FromTopRules FromTopRules => field ??= Create<FromTopRules>();
    public Gravity Gravity => field ??= Create<Gravity>();
    public NeededFromTop NeededFromTop => field ??= Create<NeededFromTop>();
    public Passages Passages => field ??= Create<Passages>();
    public Refill Refill => field ??= Create<Refill>();
    public Shuffle Shuffle => field ??= Create<Shuffle>();
    public SideFill SideFill => field ??= Create<SideFill>();
    public Teleports Teleports => field ??= Create<Teleports>();

    // ---- Goals, the score and the end of a level ----

    // Goals says what is to be done, GoalPanel shows it. ClosingSequence runs when all is done.

    public ClosingSequence ClosingSequence => field ??= Create<ClosingSequence>();
    public ClosingSkip ClosingSkip => field ??= Create<ClosingSkip>();
    public DepartureLine DepartureLine => field ??= Create<DepartureLine>();
    public FlightTimes FlightTimes => field ??= Create<FlightTimes>();
    public GoalArrivals GoalArrivals => field ??= Create<GoalArrivals>();
    public GoalFlights GoalFlights => field ??= Create<GoalFlights>();
    public GoalPanel GoalPanel => field ??= Create<GoalPanel>();
    public GoalProgress GoalProgress => field ??= Create<GoalProgress>();
    public GoalTicks GoalTicks => field ??= Create<GoalTicks>();
    public Goals Goals => field ??= Create<Goals>();
    public IntroBurst IntroBurst => field ??= Create<IntroBurst>();
    public IntroPortal IntroPortal => field ??= Create<IntroPortal>();
    public LastSpecials LastSpecials => field ??= Create<LastSpecials>();
    public LevelClock LevelClock => field ??= Create<LevelClock>();
    public NewStars NewStars => field ??= Create<NewStars>();
    public OpenOrders OpenOrders => field ??= Create<OpenOrders>();
    public RemainingMoves RemainingMoves => field ??= Create<RemainingMoves>();
    public Score Score => field ??= Create<Score>();
    public StarScores StarScores => field ??= Create<StarScores>();
    public SweetCopies SweetCopies => field ??= Create<SweetCopies>();
    public SweetFlights SweetFlights => field ??= Create<SweetFlights>();
    public Victory Victory => field ??= Create<Victory>();
    public WinPraise WinPraise => field ??= Create<WinPraise>();

    // ---- The boss ----

    public Boss Boss => field ??= Create<Boss>();
    public BossDamage BossDamage => field ??= Create<BossDamage>();
    public BossHealing BossHealing => field ??= Create<BossHealing>();
    public BossRocket BossRocket => field ??= Create<BossRocket>();
    public BossSnowballs BossSnowballs => field ??= Create<BossSnowballs>();
    public BossStun BossStun => field ??= Create<BossStun>();
    public FrozenLines FrozenLines => field ??= Create<FrozenLines>();
    public SnowballThrow SnowballThrow => field ??= Create<SnowballThrow>();
    public ThrowSchedule ThrowSchedule => field ??= Create<ThrowSchedule>();

    // ---- Powers ----

    public Aim Aim => field ??= Create<Aim>();
    public BoostEffects BoostEffects => field ??= Create<BoostEffects>();
    public Boosts Boosts => field ??= Create<Boosts>();
    public DirectStrikes DirectStrikes => field ??= Create<DirectStrikes>();
    public Hammer Hammer => field ??= Create<Hammer>();
    public LessonPowers LessonPowers => field ??= Create<LessonPowers>();
    public PowerEffects PowerEffects => field ??= Create<PowerEffects>();
    public PowerStrikes PowerStrikes => field ??= Create<PowerStrikes>();
    public PowerTargets PowerTargets => field ??= Create<PowerTargets>();
    public PowerUse PowerUse => field ??= Create<PowerUse>();
    public SwapPower SwapPower => field ??= Create<SwapPower>();

    // ---- Hints ----

    public GoalPointer GoalPointer => field ??= Create<GoalPointer>();
    public MoveHint MoveHint => field ??= Create<MoveHint>();
    public MoveSearch MoveSearch => field ??= Create<MoveSearch>();

    // ---- What is seen and heard ----

    public BoardSounds BoardSounds => field ??= Create<BoardSounds>();
    public Dimming Dimming => field ??= Create<Dimming>();
    public PieceLook PieceLook => field ??= Create<PieceLook>();
    public PieceMotion PieceMotion => field ??= Create<PieceMotion>();
    public Praise Praise => field ??= Create<Praise>();
    public SeasonSweets SeasonSweets => field ??= Create<SeasonSweets>();
    public Spotlight Spotlight => field ??= Create<Spotlight>();
    public ThingSounds ThingSounds => field ??= Create<ThingSounds>();

    // ---- Events, the crown and taps ----

    public Crown Crown => field ??= Create<Crown>();
    public CrownFlights CrownFlights => field ??= Create<CrownFlights>();
    public SpinMoves SpinMoves => field ??= Create<SpinMoves>();
    public EventCounts EventCounts => field ??= Create<EventCounts>();
    public PieceTaps PieceTaps => field ??= Create<PieceTaps>();

    // ---- All of them, with the things ----

    /// <summary>
    /// All parts of the board. Those that it has not needed yet are made now. The properties are looked up, so that a
    /// new part needs no line in a second list.
    /// </summary>
    internal IEnumerable<PartOfBoard> MakeAllParts() =>
        typeof(Board)
            .GetProperties()
            .Where(property => property.PropertyType.IsSubclassOf(typeof(PartOfBoard)))
            .Select(property => (PartOfBoard)property.GetValue(this)!);

    internal T Create<T>()
        where T : PartOfBoard, new()
    {
        var part = new T();
        part.Join(this);
        TrackFields(part);
        return part;
    }
}
