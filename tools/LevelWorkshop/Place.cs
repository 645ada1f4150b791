namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// The ground on which a level is made: which cells there are, and what each is for, such as a wall or the room behind
/// it. Things are put on it later. <see cref="Places"/> draws it.
/// </summary>
public sealed class Place
{
    // ---- The marks of a drawing ----

    /// <summary>No cell. What comes from above falls through it.</summary>
    public const char Gap = ' ';

    /// <summary>No cell, and nothing falls through.</summary>
    public const char Closed = '#';

    /// <summary>Where the player begins, among plain sweets.</summary>
    public const char Field = '.';

    /// <summary>
    /// A part that is empty at first, most often behind a wall. Sweets come in once that is open. In a press the pens
    /// stand here, and with balloons the monsters.
    /// </summary>
    public const char Room = 'o';

    /// <summary>A part that holds what the level is about. It has sweets from the start.</summary>
    public const char Core = 'c';

    /// <summary>Up to three walls, each of a material of its own.</summary>
    public const char FirstWall = '1',
        SecondWall = '2',
        LastWall = '3';

    /// <summary>
    /// Sweets come in here, by a belt, a lift, a pipe or a chimney, or pass by: nothing else may stand in their way.
    /// </summary>
    public const char Supply = '=';

    private readonly Dictionary<Cell, char> marks;

    private Place(string kind, Sketch sketch, Dictionary<Cell, char> marks)
    {
        Kind = kind;
        Idea = sketch.Idea;
        this.marks = marks;
        var cells = marks.Where(mark => mark.Value != Closed).Select(mark => mark.Key);
        Outline = new Outline(sketch.Rows, sketch.Columns, cells);
        Teleports = sketch.Teleports;
        // A fence beside an open gap would keep nothing apart.
        Fences = sketch.Fences.FindAll(fence => marks.ContainsKey(fence.One) && marks.ContainsKey(fence.Other));
        FenceHits = sketch.FenceHits;
        Lanes = sketch.Lanes;
        SpecialArea = sketch.SpecialArea;
        Colours = sketch.Colours;
    }

    // ---- What it is ----

    /// <summary>Its name among <see cref="Places"/>.</summary>
    public string Kind { get; }

    /// <summary>A sentence or two. "{0}" stands for what the first wall is made of.</summary>
    public string Idea { get; }

    /// <summary>All cells on which something can stand sooner or later.</summary>
    public Outline Outline { get; }

    /// <summary>What goes in at one cell comes out at another.</summary>
    public List<(Cell In, Cell Out)> Teleports { get; }

    /// <summary>
    /// Sugar sticks between two neighbours, over which nothing is swapped, falls or slides. Matches reach across.
    /// </summary>
    public List<(Cell One, Cell Other)> Fences { get; }

    /// <summary>How many matches beside a fence break it; 0 for one that stays.</summary>
    public int FenceHits { get; }

    /// <summary>Rows and columns that move on by themselves.</summary>
    public List<Lane> Lanes { get; }

    /// <summary>Where every match makes a special; null for most places.</summary>
    public SpecialArea? SpecialArea { get; }

    /// <summary>The most colours that a level has here. Small fields need four.</summary>
    public int Colours { get; }

    /// <summary>The gaps through which nothing falls.</summary>
    public List<Cell> ClosedGaps => CellsOf(Closed);

    public char MarkOf(Cell cell) => marks.GetValueOrDefault(cell, Gap);

    /// <returns>0 for a cell of the first wall, 1 for one of the second, and 2 for one of the last.</returns>
    public int WallIndexOf(Cell cellOfWall) => MarkOf(cellOfWall) - FirstWall;

    /// <returns>The cells with a mark, row by row.</returns>
    public List<Cell> CellsOf(char mark) =>
        [
            .. marks
                .Where(pair => pair.Value == mark)
                .Select(pair => pair.Key)
                .OrderBy(cell => cell.Row)
                .ThenBy(cell => cell.Column),
        ];

    /// <summary>
    /// Whether a thing has to stand in the core, even if the plan names none. Without it, players would wonder why they
    /// should get there.
    /// </summary>
    public bool NeedsThing => IsCoreFedByField || (HasSmallCore && !HasObstacleInCore);

    /// <summary>The core gets all its sweets through a neck or teleports from the field above it.</summary>
    private bool IsCoreFedByField => Kind is PlaceKind.Neck or PlaceKind.Stairs or PlaceKind.Crossing;

    private bool HasSmallCore => CellsOf(Core).Count is > 0 and <= 16;

    /// <summary>Pillars or a pond stand in the core, so that it doesn't look empty.</summary>
    private bool HasObstacleInCore => Kind is PlaceKind.Comb or PlaceKind.Islands;

    /// <summary>
    /// The core is drawn round large things: an empty yard, or one that is too wide on one side, looks forgotten.
    /// </summary>
    public bool HasFittingYards => Kind is PlaceKind.Paddock or PlaceKind.Carousel or PlaceKind.Cell;

    // ---- Making one ----

    /// <returns>
    /// null when some cells would never get a sweet or a match, or when too few are open at the start, or those lie
    /// scattered.
    /// </returns>
    public static Place? TryMake(string kind, Sketch sketch)
    {
        var marks = sketch.ToMarks();
        ThickenSteps(marks);
        var place = new Place(kind, sketch, marks);
        return place.IsSound(sketch.BeginsFull) ? place : null;
    }

    /// <summary>
    /// Sweets slide past the edge of a step, so there the wall is two cells thick: a room must not fill before it is
    /// open.
    /// </summary>
    private static void ThickenSteps(Dictionary<Cell, char> marks)
    {
        var rooms = marks.Where(mark => mark.Value == Room).Select(mark => mark.Key);
        // A cell that becomes a wall may have a room below it.
        foreach (var cell in rooms.OrderBy(cell => cell.Row).ToList())
        {
            var above = MarkAbove(cell.Column);
            var isBelowWall = above is >= FirstWall and <= LastWall;
            var isAtStep = MarkAbove(cell.Column - 1) == Field || MarkAbove(cell.Column + 1) == Field;
            if (isBelowWall && isAtStep)
                marks[cell] = above;

            char MarkAbove(int column) => marks.GetValueOrDefault(new Cell(cell.Row - 1, column), Gap);
        }
    }

    /// <param name="hasOpenCore">Nothing keeps the player out of the core.</param>
    private bool IsSound(bool hasOpenCore)
    {
        const int leastSweets = 25;
        var reached = new SweetFlow(this).FindReachedCells();
        var canAllMatch = Outline.Cells.All(cell => reached.Contains(cell) && Outline.CanMatchOn(cell));
        if (!canAllMatch)
            return false;
        var open = Outline.Cells.Where(cell => IsOpenAtStart(marks[cell])).ToHashSet();
        return open.Count >= leastSweets && Outline.SizeOfLargestPiece(open) >= LeastInOnePiece(open.Count);

        bool IsOpenAtStart(char mark) => mark is Field or Supply || (hasOpenCore && mark == Core);
    }

    /// <summary>Most of the open cells must hang together. Belts and lifts join what lies apart.</summary>
    private int LeastInOnePiece(int openCells)
    {
        const int least = 12;
        return Lanes.Count > 0 ? least : Math.Max(least, openCells * 2 / 3);
    }
}
