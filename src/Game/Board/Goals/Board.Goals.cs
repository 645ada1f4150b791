namespace Pelloria.Game;

/// <summary>The parts of the board that know the goals of the level, its score and its clock.</summary>
public partial class Board
{
    // ---- Goals ----

    // Goals says what is still to be done, GoalProgress closes what has been met.

    public Goals Goals => field ??= Create<Goals>();
    public OpenOrders OpenOrders => field ??= Create<OpenOrders>();
    public GoalProgress GoalProgress => field ??= Create<GoalProgress>();

    // ---- Their rows on the screen ----

    public GoalPanel GoalPanel => field ??= Create<GoalPanel>();
    public GoalTicks GoalTicks => field ??= Create<GoalTicks>();

    // ---- What flies to them ----

    // GoalFlights sends it there, and GoalArrivals shows how it lands. FlightTimes and DepartureQueue keep apart what
    // sets out together. SweetFlights are those of sweets, which send a copy.

    public GoalFlights GoalFlights => field ??= Create<GoalFlights>();
    public GoalArrivals GoalArrivals => field ??= Create<GoalArrivals>();
    public FlightTimes FlightTimes => field ??= Create<FlightTimes>();
    public DepartureQueue DepartureQueue => field ??= Create<DepartureQueue>();
    public SweetFlights SweetFlights => field ??= Create<SweetFlights>();
    public SweetCopies SweetCopies => field ??= Create<SweetCopies>();

    // ---- Score and time ----

    public Score Score => field ??= Create<Score>();
    public StarScores StarScores => field ??= Create<StarScores>();
    public NewStars NewStars => field ??= Create<NewStars>();
    public LevelClock LevelClock => field ??= Create<LevelClock>();
}
