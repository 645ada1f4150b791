namespace Pelloria.Tools.LevelWorkshop;

/// <summary>The ground of a board, drawn before anything stands on it, and what its parts are for.</summary>
public sealed class Place
{
    /// <summary>Marks of a drawing. Walls count from '1': a place may want up to three materials.</summary>
    public const char Gap = ' ',
        Closed = '#',
        Field = '.',
        Room = 'o',
        Core = 'c',
        FirstWall = '1',
        LastWall = '3';

    /// <summary>
    /// Sweets come in here without falling, by a belt, a lift or a pipe, or pass by: nothing else may stand in their
    /// way.
    /// </summary>
    public const char Supply = '=';

    private const int FewestSweets = 25,
        FewestOfField = 12,
        MostOfCell = 16;

    private readonly Dictionary<Cell, char> marks;

    private Place(string kind, string idea, Dictionary<Cell, char> marks, Outline outline)
    {
        (Kind, Idea, this.marks, Outline) = (kind, idea, marks, outline);
        ClosedGaps = [.. marks.Where(pair => pair.Value == Closed).Select(pair => pair.Key)];
    }

    /// <summary>Its name among <see cref="Places"/>.</summary>
    public string Kind { get; }

    /// <summary>A sentence with "{0}" for what the first wall is made of.</summary>
    public string Idea { get; }

    /// <summary>All cells on which something can stand sooner or later.</summary>
    public Outline Outline { get; }

    /// <summary>Gaps that also keep out what would fall from above.</summary>
    public List<Cell> ClosedGaps { get; }

    /// <summary>What goes in at one cell and comes out at another.</summary>
    public List<(Cell In, Cell Out)> Teleports { get; private init; } = [];

    /// <summary>Fences between two neighbours, over which nothing is swapped or matched.</summary>
    public List<(Cell One, Cell Other)> Fences { get; private init; } = [];

    /// <summary>Matches beside a fence that break it; 0 for one that stays.</summary>
    public int FenceHits { get; private init; }

    /// <summary>Rows and columns that move on by themselves.</summary>
    public List<Lane> Lanes { get; private init; } = [];

    /// <summary>Where every match makes a special; null where the place has no such part.</summary>
    public Workshop? Workshop { get; private init; }

    /// <summary>Usual number of colours; small fields need four.</summary>
    public int Colours { get; private init; }

    /// <summary>A wall round nothing says nothing.</summary>
    public bool WantsThing =>
        Of(Core).Count is > 0 and <= MostOfCell && Kind is not ("comb" or "islands")
        || Kind is "neck" or "stairs" or "crossing";

    /// <summary>
    /// What it encloses is drawn round large things: an empty yard, or one that is too wide on one side, looks
    /// forgotten.
    /// </summary>
    public bool FitsItsThings => Kind is "paddock" or "carousel" or "cell";

    public char MarkOf(Cell cell) => marks.GetValueOrDefault(cell, Gap);

    /// <summary>The cells with a mark, row by row.</summary>
    public List<Cell> Of(char mark) =>
        [
            .. marks
                .Where(pair => pair.Value == mark)
                .Select(pair => pair.Key)
                .OrderBy(cell => cell.Row)
                .ThenBy(cell => cell.Column),
        ];

    /// <summary>
    /// Makes a place of a drawing; null when some cells would stay empty for good or the field is too small to begin
    /// on.
    /// </summary>
    public static Place? Of(string kind, Sketch sketch)
    {
        var marks = sketch.Marks();
        Seal(marks);
        var outline = new Outline(
            sketch.Rows,
            sketch.Columns,
            marks.Where(pair => pair.Value != Closed).Select(pair => pair.Key)
        );
        var place = new Place(kind, sketch.Idea, marks, outline)
        {
            Teleports = sketch.Teleports,
            // Beside an open gap one would stand for nothing.
            Fences = sketch.Fences.FindAll(fence => marks.ContainsKey(fence.One) && marks.ContainsKey(fence.Other)),
            FenceHits = sketch.FenceHits,
            Lanes = sketch.Lanes,
            Workshop = sketch.Workshop,
            Colours = sketch.Colours,
        };
        return place.IsSound(sketch.BeginsFull) ? place : null;
    }

    /// <summary>
    /// Sweets slide past the edge of a step, so there the wall is two cells thick: a room must not fill before it is
    /// open.
    /// </summary>
    private static void Seal(Dictionary<Cell, char> marks)
    {
        foreach (
            var cell in marks
                .Where(pair => pair.Value == Room)
                .Select(pair => pair.Key)
                .OrderBy(cell => cell.Row)
                .ToList()
        )
        {
            var above = marks.GetValueOrDefault(cell with { Row = cell.Row - 1 }, Gap);
            if (above is >= FirstWall and <= LastWall && (IsField(cell.Column - 1) || IsField(cell.Column + 1)))
                marks[cell] = above;

            bool IsField(int column) => marks.GetValueOrDefault(new Cell(cell.Row - 1, column), Gap) == Field;
        }
    }

    /// <param name="beginsFull">Nothing keeps the player out of the core.</param>
    private bool IsSound(bool beginsFull)
    {
        var fed = FedCells();
        if (!Outline.Cells.All(cell => fed.Contains(cell) && Outline.RowsOfThree(cell) > 0))
            return false;
        // Sweets lie on the field, and in cores that hold them fast.
        var free = Outline
            .Cells.Where(cell => marks[cell] is Field or Supply || (beginsFull && marks[cell] == Core))
            .ToHashSet();
        return free.Count >= FewestSweets
            && LargestPiece(free) >= (Lanes.Count > 0 ? FewestOfField : Math.Max(FewestOfField, free.Count * 2 / 3));
    }

    /// <summary>
    /// Where sweets can arrive once all walls are down. They enter at the top of every column, fall through gaps, and
    /// slide to the side where a closed gap is above.
    /// </summary>
    private HashSet<Cell> FedCells()
    {
        HashSet<Cell> fed = [];
        var outOf = Teleports.ToDictionary(pair => pair.Out, pair => pair.In);
        // A teleport may lead up: then its exit is known only in the next round.
        for (var before = -1; before != fed.Count;)
        {
            before = fed.Count;
            for (var row = 0; row < Outline.Rows; row++)
                for (var column = 0; column < Outline.Columns; column++)
                    if (Outline.Cells.Contains(new Cell(row, column)) && IsFed(new Cell(row, column)))
                        fed.Add(new Cell(row, column));
        }

        return fed;

        bool IsFed(Cell cell)
        {
            if (marks[cell] == Supply)
                return true;
            if (outOf.TryGetValue(cell, out var entry) && fed.Contains(entry))
                return true;
            var above = cell with { Row = cell.Row - 1 };
            while (above.Row >= 0 && !marks.ContainsKey(above))
                above = above with { Row = above.Row - 1 };
            if (above.Row < 0 || fed.Contains(above))
                return true;
            return marks[above] == Closed
                && (
                    fed.Contains(new Cell(cell.Row - 1, cell.Column - 1))
                    || fed.Contains(new Cell(cell.Row - 1, cell.Column + 1))
                );
        }
    }

    private static int LargestPiece(HashSet<Cell> cells)
    {
        var (rest, largest) = (cells.ToHashSet(), 0);
        while (rest.Count > 0)
        {
            Queue<Cell> open = new([rest.First()]);
            rest.Remove(open.Peek());
            var size = 0;
            for (; open.TryDequeue(out var cell); size++)
                foreach (var next in Outline.Beside(cell))
                    if (rest.Remove(next))
                        open.Enqueue(next);
            largest = Math.Max(largest, size);
        }

        return largest;
    }
}

/// <summary>A belt, or a lift, that brings new sweets at one end.</summary>
/// <param name="Index">Its row, or its column.</param>
/// <param name="IsForward">To the right, or down.</param>
/// <param name="Interval">In moves; against the clock in seconds.</param>
public readonly record struct Lane(bool IsLift, int Index, bool IsForward, int Interval);

/// <summary>A part of the board in which every match makes a special.</summary>
/// <param name="OnlyUpright">All are stripes that clear their column.</param>
public readonly record struct Workshop(Cell Corner, int Height, int Width, bool OnlyUpright);

/// <summary>A drawing of a <see cref="Place"/> in the making.</summary>
public sealed class Sketch(int rows, int columns)
{
    private readonly char[,] marks = new char[rows, columns];

    public int Rows => rows;

    public int Columns => columns;

    public required string Idea { get; set; }

    public int Colours { get; set; } = 5;

    public List<(Cell In, Cell Out)> Teleports { get; private set; } = [];

    public List<(Cell One, Cell Other)> Fences { get; private set; } = [];

    public int FenceHits { get; set; }

    public List<Lane> Lanes { get; private set; } = [];

    public Workshop? Workshop { get; set; }

    /// <summary>Its core lies open from the start, so its sweets count.</summary>
    public bool BeginsFull { get; set; }

    /// <summary>Beyond the edge are gaps, and nothing is drawn.</summary>
    public char this[int row, int column]
    {
        get => IsInside(row, column) && marks[row, column] != default ? marks[row, column] : Place.Gap;
        set
        {
            if (IsInside(row, column))
                marks[row, column] = value;
        }
    }

    private bool IsInside(int row, int column) => row >= 0 && row < rows && column >= 0 && column < columns;

    public void Fill(int row, int column, int height, int width, char mark)
    {
        for (var r = row; r < row + height; r++)
            for (var c = column; c < column + width; c++)
                this[r, c] = mark;
    }

    /// <summary>From one row down to another, both included.</summary>
    public void Column(int column, int from, int to, char mark) => Fill(from, column, to - from + 1, 1, mark);

    /// <summary>A wall round a core.</summary>
    public void Ring(int row, int column, int height, int width, char wall, char core)
    {
        Fill(row, column, height, width, wall);
        Fill(row + 1, column + 1, height - 2, width - 2, core);
    }

    public Sketch Mirrored()
    {
        var other = new Sketch(rows, columns)
        {
            Idea = Idea,
            Colours = Colours,
            FenceHits = FenceHits,
            BeginsFull = BeginsFull,
        };
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                other[row, columns - 1 - column] = this[row, column];
        other.Teleports = Teleports.ConvertAll(pair => (Turn(pair.In), Turn(pair.Out)));
        other.Fences = Fences.ConvertAll(pair =>
            pair.One.Row == pair.Other.Row ? (Turn(pair.Other), Turn(pair.One)) : (Turn(pair.One), Turn(pair.Other))
        );
        other.Lanes = Lanes.ConvertAll(lane =>
            lane.IsLift ? lane with { Index = columns - 1 - lane.Index } : lane with { IsForward = !lane.IsForward }
        );
        other.Workshop = Workshop is { } area
            ? area with
            {
                Corner = area.Corner with { Column = columns - area.Width - area.Corner.Column },
            }
            : null;
        return other;

        Cell Turn(Cell cell) => cell with { Column = columns - 1 - cell.Column };
    }

    /// <summary>
    /// The same with a floor below it, and under that a room that is empty yet. Null when there is no room for both.
    /// </summary>
    public Sketch? WithCellar(int most)
    {
        const int least = 3;
        if (rows + least > most)
            return null;
        var other = new Sketch(Math.Min(most, rows + least + 1), columns)
        {
            Idea = Idea + " Below it lies a cellar.",
            Colours = Colours,
            FenceHits = FenceHits,
            Lanes = Lanes,
            Workshop = Workshop,
            BeginsFull = BeginsFull,
            Teleports = Teleports,
            Fences = Fences,
        };
        var floor = Place.FirstWall;
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                other[row, column] = this[row, column];
                if (this[row, column] is >= Place.FirstWall and < Place.LastWall and var wall && wall >= floor)
                    floor = (char)(wall + 1);
            }

        for (var column = 0; column < columns; column++)
        {
            var foot = rows - 1;
            while (foot > 0 && this[foot, column] == Place.Gap)
                foot--;
            // The floor is straight: a notch is filled, and through a longer gap sweets must not fall down on it.
            if (foot < rows - 1)
                other.Column(column, foot + 1, rows - 1, foot == rows - 2 ? this[foot, column] : Place.Closed);
            other[rows, column] = floor;
            other.Column(column, rows + 1, other.Rows - 1, Place.Room);
        }

        return other;
    }

    public Dictionary<Cell, char> Marks()
    {
        Dictionary<Cell, char> found = [];
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                if (this[row, column] != Place.Gap)
                    found.Add(new Cell(row, column), this[row, column]);
        return found;
    }
}
