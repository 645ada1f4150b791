namespace Pelloria.Tools.LevelWorkshop;

/// <summary>The fixed sweets with which a lesson begins: one swap shows what the new thing does.</summary>
/// <param name="Columns">Width of the boards on which the thing stands in the middle; 0 is any.</param>
/// <param name="Corner">Where the sweets begin.</param>
/// <param name="Rows">Ids as in level documents; 0 is any sweet.</param>
public sealed record LessonBoard(int Columns, Cell Corner, string[] Rows)
{
    /// <summary>The corner of an object of several cells.</summary>
    public Cell? Place { get; init; }

    /// <summary>Cells that are covered, by their codes.</summary>
    public (Cell Cell, int Code)[] Covers { get; init; } = [];

    private const string Second = "3,1,4,2,4,3", Third = "2,3,2,4,1,2";

    /// <summary>Swap the sweet in the second row and column up: three in a row, beside the thing in the fourth column.</summary>
    private static LessonBoard Beside(int id) => new(9, new Cell(2, 1), [$"1,2,1,{id},3,4", Second, Third]);

    /// <summary>The same swap, with the thing as one of the three.</summary>
    private static LessonBoard Within(string first, string second = Second, string third = Third) => new(9, new Cell(2, 2), [first, second, third]);

    /// <summary>Swap the sweet above the last one of the second row down: three in a row, on or above an object in the middle.</summary>
    private static LessonBoard Middle(int placeRow) => new(9, new Cell(2, 2), ["0,1,3,2,1", "3,2,2,4,3"]) { Place = new Cell(placeRow, 3) };

    /// <summary>The same for objects that are two cells wide.</summary>
    private static LessonBoard EvenMiddle => new(8, new Cell(1, 1), ["0,1,3,2,1", "3,2,2,4,3"]) { Place = new Cell(3, 3) };

    /// <summary>Nothing to swap: the lesson only tells something.</summary>
    private static LessonBoard Told(Cell? place = null) => new(9, new Cell(0, 0), []) { Place = place };

    public static readonly Dictionary<string, LessonBoard> All = new()
    {
        ["licorice"] = Beside(9),
        ["jars"] = Beside(21),
        ["mines"] = Beside(10),
        ["ovens"] = Beside(109),
        ["butterflies"] = Beside(132),
        ["cages"] = Beside(162),
        ["pens"] = Beside(94),
        ["packs"] = Beside(99),
        ["shells"] = Beside(209),
        ["toys"] = Within("1,2,76,3,3,4"),
        ["gifts"] = Within("1,2,36,3,3,4"),
        ["flowers"] = Within("91,2,91,3,3,4", "3,91,4,2,4,3"),
        ["locks"] = new(9, new Cell(2, 1), ["164,2,164,171,3,4", "3,164,4,2,4,3", Third]),
        ["areas"] = new(9, new Cell(2, 1), ["0,3,4,3", "4,1,2,1,3,4", "0,4,1,3,4,2", "0,2,3,4,2,3"]) { Place = new Cell(3, 2) },
        ["pineapples"] = new(9, new Cell(3, 3), ["2,3,4", "4,112,3", "1,1,4,1", "3,111,4,3"]),
        ["birds"] = new(9, new Cell(2, 2), ["0,1,3,2,1", "3,2,2,4,3"]) { Place = new Cell(4, 3) },
        ["jams"] = new(8, new Cell(1, 1), ["0,1,3,2,1", "3,2,2,4,3"]) { Place = new Cell(3, 3) },
        ["ingredients"] = new(9, new Cell(5, 2), ["3,2,4,3,1", "2,49,3,4,2", "1,1,4,1,3"]),
        ["pretzels"] = new(9, new Cell(2, 1), ["154,2,154,153,3,4", "3,154,4,2,4,3", Third]),
        ["cookiejars"] = Beside(50),
        ["trays"] = new(9, new Cell(2, 1), ["108,2,108,0,3,4", "3,108,4,2,4,3", Third]) { Covers = [(new Cell(2, 4), 48)] },
        ["boss"] = Beside(4),
        ["icebags"] = new(9, new Cell(5, 2), ["1,2,1,100,3", "3,1,4,2,4", "2,3,2,4,1"]),
        ["honeycombs"] = Middle(4),
        ["snowboss"] = Told(),
        ["cakes"] = EvenMiddle,
        ["paintpots"] = Beside(195),
        ["bees"] = Beside(202),
        ["glasses"] = Beside(178),
        ["yogurts"] = Beside(115),
        ["doughnuts"] = Beside(163),
        ["popsicles"] = EvenMiddle,
        ["breakers"] = Beside(84),
        ["bigbombs"] = EvenMiddle,
        ["bears"] = Middle(3),
        ["healers"] = Told(new Cell(4, 3)),
        ["spreadjam"] = Beside(4) with { Covers = [(new Cell(2, 4), 20), (new Cell(2, 5), 20)] },
        ["belts"] = Told(new Cell(4, 0)),
        ["cones"] = EvenMiddle,
        ["mysteries"] = Within("1,2,155,3,3,4"),
        ["counters"] = Within("1,2,116,3,3,4"),
        ["bombrings"] = EvenMiddle,
        ["lockers"] = Beside(12),
        ["bags"] = Within("1,2,124,3,3,4"),
        ["hidden"] = Middle(3),
        ["spiders"] = Beside(11),
        ["rainbows"] = Beside(223),
        ["monsters"] = Within("1,2,146,3,3,4"),
        ["goodbugs"] = Beside(51),
        ["badbugs"] = Beside(52),
        ["frogs"] = Told(),
        ["cagedworms"] = EvenMiddle,
        ["worms"] = new(8, new Cell(1, 2), ["2,1,3,3,1", "4,2,2,1,4", "1,0,0,2,3"]) { Place = new Cell(3, 3) },
    };

    public bool Fits(Outline outline) => (Columns == 0 || outline.Columns == Columns) && Cells().All(cell => outline.Cells.Contains(cell.Cell));

    public IEnumerable<(Cell Cell, int Id)> Cells() => Rows.SelectMany((row, r) =>
        row.Split(',').Select((id, c) => (new Cell(Corner.Row + r, Corner.Column + c), int.Parse(id, System.Globalization.CultureInfo.InvariantCulture))));
}
