namespace Pelloria.Game;

/// <summary>The parts of the board that let pieces fall, and bring new ones in.</summary>
public partial class Board
{
    // ---- Falling ----

    // Gravity lets everything fall straight down, SideFill fills what is left. Passages says for each cell what falls
    // there.

    public Gravity Gravity => field ??= Create<Gravity>();
    public SideFill SideFill => field ??= Create<SideFill>();
    public Passages Passages => field ??= Create<Passages>();
    public FallForecast FallForecast => field ??= Create<FallForecast>();
    public Teleports Teleports => field ??= Create<Teleports>();
    public EntriesAndExits EntriesAndExits => field ??= Create<EntriesAndExits>();

    // ---- New sweets ----

    public Refill Refill => field ??= Create<Refill>();

    // ---- Other things that enter from the top ----

    // FromTop makes them of new sweets, and takes each from the queue.

    public FromTop FromTop => field ??= Create<FromTop>();
    public FromTopQueue FromTopQueue => field ??= Create<FromTopQueue>();

    // What the level says of them: when and where they come, and with which numbers.

    public FromTopRules FromTopRules => field ??= Create<FromTopRules>();
    public FromTopCountLists FromTopCountLists => field ??= Create<FromTopCountLists>();

    // Who else queues some of them: what the player needs at once, and what comes with his matches.

    public NeededFromTop NeededFromTop => field ??= Create<NeededFromTop>();
    public DropsByMatches DropsByMatches => field ??= Create<DropsByMatches>();

    // ---- When no move is left ----

    public Shuffle Shuffle => field ??= Create<Shuffle>();
}
