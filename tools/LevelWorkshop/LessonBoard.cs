namespace Pelloria.Tools.LevelWorkshop;

/// <summary>The fixed sweets with which a lesson begins: one swap shows what the new thing does.</summary>
/// <param name="Columns">Width of the boards on which the thing stands in the middle; 0 is any.</param>
/// <param name="Corner">Where the sweets begin.</param>
/// <param name="Rows">Ids as in level documents; 0 is any sweet.</param>
public sealed record LessonBoard(int Columns, Cell Corner, string[] Rows)
{
    /// <summary>The corner of an object of several cells.</summary>
    public Cell? Place { get; init; }

    private const string Second = "3,1,4,2,4,3", Third = "2,3,2,4,1,2";

    /// <summary>Swap the sweet in the second row and column up: three in a row, beside the thing in the fourth column.</summary>
    private static LessonBoard Beside(int id) => new(9, new Cell(2, 1), [$"1,2,1,{id},3,4", Second, Third]);

    /// <summary>The same swap, with the thing as one of the three.</summary>
    private static LessonBoard Within(string first, string second = Second, string third = Third) => new(9, new Cell(2, 2), [first, second, third]);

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
        ["worms"] = new(8, new Cell(1, 2), ["2,1,3,3,1", "4,2,2,1,4", "1,0,0,2,3"]) { Place = new Cell(3, 3) },
    };

    public bool Fits(Outline outline) => (Columns == 0 || outline.Columns == Columns) && Cells().All(cell => outline.Cells.Contains(cell.Cell));

    public IEnumerable<(Cell Cell, int Id)> Cells() => Rows.SelectMany((row, r) =>
        row.Split(',').Select((id, c) => (new Cell(Corner.Row + r, Corner.Column + c), int.Parse(id, System.Globalization.CultureInfo.InvariantCulture))));
}
