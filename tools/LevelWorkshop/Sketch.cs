namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A drawing from which a <see cref="Place"/> is made, with a mark for each cell.</summary>
public sealed class Sketch(int rows, int columns)
{
    private readonly char[,] marks = new char[rows, columns];

    public int Rows => rows;

    public int Columns => columns;

    // ---- What the place gets from it: see the same names there ----

    public required string Idea { get; set; }

    public int Colours { get; set; } = 5;

    public List<(Cell In, Cell Out)> Teleports { get; private set; } = [];

    public List<(Cell One, Cell Other)> Fences { get; private set; } = [];

    public int FenceHits { get; set; }

    public List<Lane> Lanes { get; private set; } = [];

    public SpecialArea? SpecialArea { get; set; }

    /// <summary>The core lies open from the start, so its sweets count when the player begins.</summary>
    public bool BeginsFull { get; set; }

    // ---- Drawing ----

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

    /// <param name="row">The first one, like the column.</param>
    public void Fill(int row, int column, int height, int width, char mark)
    {
        for (var r = row; r < row + height; r++)
            for (var c = column; c < column + width; c++)
                this[r, c] = mark;
    }

    /// <summary>From one side to the other.</summary>
    public void FillRows(int row, int height, char mark) => Fill(row, 0, height, columns, mark);

    /// <summary>Draws from one row down to another, both included.</summary>
    public void FillColumn(int column, int from, int to, char mark) => Fill(from, column, to - from + 1, 1, mark);

    /// <summary>Draws a wall round a core.</summary>
    public void Ring(int row, int column, int height, int width, char wall, char core)
    {
        Fill(row, column, height, width, wall);
        Fill(row + 1, column + 1, height - 2, width - 2, core);
    }

    /// <summary>Draws the same on a cell and on its mirror image.</summary>
    public void SetBothSides(int row, int column, char mark) =>
        this[row, column] = this[row, columns - 1 - column] = mark;

    public Dictionary<Cell, char> ToMarks()
    {
        Dictionary<Cell, char> found = [];
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                if (this[row, column] != Place.Gap)
                    found.Add(new Cell(row, column), this[row, column]);
        return found;
    }

    // ---- Others made of it ----

    /// <summary>The same with left and right exchanged.</summary>
    public Sketch Mirrored()
    {
        var other = new Sketch(rows, columns)
        {
            Idea = Idea,
            Colours = Colours,
            FenceHits = FenceHits,
            BeginsFull = BeginsFull,
            Teleports = Teleports.ConvertAll(pair => (Turn(pair.In), Turn(pair.Out))),
            Fences = Fences.ConvertAll(TurnFence),
            Lanes = Lanes.ConvertAll(TurnLane),
            SpecialArea = SpecialArea is { } area ? TurnArea(area) : null,
        };
        CopyCellsTo(other, isMirrored: true);
        return other;

        Cell Turn(Cell cell) => cell with { Column = columns - 1 - cell.Column };

        // Of two neighbours in a row, the left one comes first.
        (Cell, Cell) TurnFence((Cell One, Cell Other) pair) =>
            pair.One.Row == pair.Other.Row ? (Turn(pair.Other), Turn(pair.One)) : (Turn(pair.One), Turn(pair.Other));

        Lane TurnLane(Lane lane) =>
            lane.IsLift ? lane with { Index = columns - 1 - lane.Index } : lane with { IsForward = !lane.IsForward };

        SpecialArea TurnArea(SpecialArea area) =>
            area with
            {
                Corner = area.Corner with { Column = columns - area.Width - area.Corner.Column },
            };
    }

    /// <summary>
    /// The same with a floor below it, and under that a room that is empty yet. null when there is no room for both.
    /// </summary>
    /// <param name="mostRows">How high a board may be.</param>
    public Sketch? WithCellar(int mostRows)
    {
        const int leastCellar = 3,
            usualCellar = 4;
        if (rows + leastCellar > mostRows)
            return null;
        var other = new Sketch(Math.Min(mostRows, rows + usualCellar), columns)
        {
            Idea = Idea + " Below it lies a cellar.",
            Colours = Colours,
            FenceHits = FenceHits,
            Lanes = Lanes,
            SpecialArea = SpecialArea,
            BeginsFull = BeginsFull,
            Teleports = Teleports,
            Fences = Fences,
        };
        CopyCellsTo(other, isMirrored: false);
        var floor = FindUnusedWall();
        for (var column = 0; column < columns; column++)
        {
            CloseFoot(other, column);
            other[rows, column] = floor;
            other.FillColumn(column, rows + 1, other.Rows - 1, Place.Room);
        }

        return other;
    }

    private void CopyCellsTo(Sketch other, bool isMirrored)
    {
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                other[row, isMirrored ? columns - 1 - column : column] = this[row, column];
    }

    /// <returns>The last wall, if all are used.</returns>
    private char FindUnusedWall()
    {
        var used = marks.Cast<char>().Where(mark => mark is >= Place.FirstWall and < Place.LastWall).ToList();
        return used.Count == 0 ? Place.FirstWall : (char)(used.Max() + 1);
    }

    /// <summary>
    /// The floor of a cellar is straight: a notch above it is filled, and through a longer gap sweets must not fall
    /// down on it.
    /// </summary>
    private void CloseFoot(Sketch withCellar, int column)
    {
        var foot = rows - 1;
        while (foot > 0 && this[foot, column] == Place.Gap)
            foot--;
        var isNotch = foot == rows - 2;
        withCellar.FillColumn(column, foot + 1, rows - 1, isNotch ? this[foot, column] : Place.Closed);
    }
}
