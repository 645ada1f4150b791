namespace Pelloria.Game;

/// <summary>The parts of the board that lay it out for a level, and hand it to the player.</summary>
public partial class Board
{
    // ---- Cells ----

    // CellMaker makes them, and CellThings adds what some have besides a picture. The grid keeps them.

    public Grid Grid => field ??= Create<Grid>();
    public CellMaker CellMaker => field ??= Create<CellMaker>();
    public CellThings CellThings => field ??= Create<CellThings>();

    // ---- Colours ----

    // ColourChoice says which colours come in the level, and fills the bag from which new sweets get theirs.

    public ColourChoice ColourChoice => field ??= Create<ColourChoice>();
    public ColourStages ColourStages => field ??= Create<ColourStages>();
    public NeededColours NeededColours => field ??= Create<NeededColours>();
    public ColourBag ColourBag => field ??= Create<ColourBag>();

    // ---- Sweets ----

    // Those that have left the board wait among the spare ones until they come in again.

    public SweetMaker SweetMaker => field ??= Create<SweetMaker>();
    public SpareSweets SpareSweets => field ??= Create<SpareSweets>();
    public SweetRecycler SweetRecycler => field ??= Create<SweetRecycler>();

    // ---- The beginning of play ----

    public BoardSurroundings BoardSurroundings => field ??= Create<BoardSurroundings>();
    public PlayStart PlayStart => field ??= Create<PlayStart>();
    public LessonCourse LessonCourse => field ??= Create<LessonCourse>();
}
