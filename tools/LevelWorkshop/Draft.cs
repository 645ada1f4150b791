using System.Globalization;
using System.Text;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A level while it is composed.</summary>
public sealed class Draft
{
    private readonly HashSet<Cell> taken = [];
    private readonly List<(int Order, Func<int> Count)> orders = [];
    private readonly SortedSet<int> objectives = [];

    public Draft(Outline outline, int[] palette)
    {
        (Outline, Palette) = (outline, palette);
        foreach (var cell in outline.Cells) Codes[cell] = CellCode.Plain;
    }

    public Outline Outline { get; }

    /// <summary>The colours for what needs one; as many as the level has.</summary>
    public int[] Palette { get; }

    public Dictionary<Cell, int> Codes { get; } = [];

    public Dictionary<Cell, int> Ids { get; } = [];

    /// <summary>Everything else that the document says, as finished lines.</summary>
    public List<string> Lines { get; } = [];

    public bool IsTimed { get; init; }

    /// <summary>Of the level: things that come in many kinds take turns by it.</summary>
    public int Number { get; init; }

    /// <summary>Moves or seconds.</summary>
    public int Limit { get; set; } = 60;

    public int[] Stars { get; set; } = [10000, 20000, 30000];

    /// <summary>Then nothing else is asked for: who beats him has won.</summary>
    public bool IsBossLevel { get; set; }

    /// <summary>What comes from the top, how many at once and every how many moves.</summary>
    public List<(int Id, int Count, int Interval)> Entering { get; } = [];

    /// <summary>Where the lesson needs the first object of several cells; it takes the place.</summary>
    public Cell? LessonPlace { get; set; }

    /// <summary>Nothing covers it, though an object may stand there. Good for jelly.</summary>
    public bool IsOpen(Cell cell) => Codes.GetValueOrDefault(cell) == CellCode.Plain && !taken.Contains(cell);

    public bool IsFree(Cell cell) => IsOpen(cell) && !Ids.ContainsKey(cell);

    public void Take(Cell cell) => taken.Add(cell);

    public void Ask(int objective) => objectives.Add(objective);

    /// <param name="count">Asked when the level is written: other things may add to it.</param>
    public void Order(int order, Func<int> count)
    {
        Ask(Objective.Orders);
        if (!orders.Exists(other => other.Order == order)) orders.Add((order, count));
    }

    public int CountOf(int firstId, int lastId) => Ids.Values.Count(id => id >= firstId && id <= lastId);

    public void Say(string element, object value) => Lines.Add(string.Create(CultureInfo.InvariantCulture, $"<{element}>{value}</{element}>"));

    public string Write()
    {
        StringBuilder text = new();
        Line(0, "<Level>");
        Line(1, $"<NoOfColors>{Palette.Length}</NoOfColors>");
        Line(1, $"<Star>{string.Join(',', Stars)}</Star>");
        Line(1, IsTimed ? $"<Mode>Time</Mode><TotalTime>{Limit}</TotalTime>" : $"<Mode>Moves</Mode><NoOfMoves>{Limit}</NoOfMoves>");
        if (IsBossLevel)
        {
            objectives.IntersectWith([Objective.BossHealth, Objective.Bears]);
            orders.Clear();
        }

        var asked = Enumerable.Range(0, Math.Max(5, objectives.Max + 1)).Select(objectives.Contains);
        Line(1, $"<Objectives>{string.Join(',', asked)}</Objectives>");
        if (orders.Count > 0)
            Line(1, $"<Orders><No>{string.Join(',', orders.Select(order => order.Order))}</No><Counts>{string.Join(',', orders.Select(order => order.Count()))}</Counts></Orders>");
        foreach (var line in Lines) Line(1, line);
        WriteRows("Block", Codes, Outline.Rows);
        if (Ids.Count > 0) WriteRows("Candy", Ids, Ids.Keys.Max(cell => cell.Row) + 1);
        Line(0, "</Level>");
        return text.ToString();

        void Line(int depth, string line) => text.Append(' ', depth * 2).Append(line).Append('\n');

        void WriteRows(string element, Dictionary<Cell, int> values, int rows)
        {
            Line(1, $"<{element}>");
            for (var row = 0; row < rows; row++)
                Line(2, $"<{element}Tag>{string.Join(',', Enumerable.Range(0, Outline.Columns).Select(column => values.GetValueOrDefault(new Cell(row, column))))}</{element}Tag>");
            Line(1, $"</{element}>");
        }
    }
}
