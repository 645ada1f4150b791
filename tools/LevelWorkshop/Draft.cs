using System.Globalization;
using System.Text;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A level while it is composed.</summary>
public sealed class Draft
{
    /// <summary>As many as the screen has room for.</summary>
    public const int MostGoals = 4;

    private readonly HashSet<Cell> taken = [];
    private readonly List<(int Order, Func<int> Count)> orders = [];
    private readonly SortedSet<int> objectives = [];

    public Draft(Place place, int[] palette)
    {
        (Place, Palette) = (place, palette);
        foreach (var cell in Outline.Cells)
            Codes[cell] = CellCode.Plain;
        foreach (var cell in place.ClosedGaps)
            Codes[cell] = CellCode.Wall;
        if (place.Teleports.Count > 0)
            AddElement(
                "teleportBlocks",
                string.Concat(
                    place.Teleports.Select(pair => $"{pair.In.Row}_{pair.In.Column};{pair.Out.Row}_{pair.Out.Column};")
                )
            );
        foreach (var (one, other) in place.Fences)
            AddElement(
                "Stick",
                $"<Block1Row>{one.Row}</Block1Row><Block1Col>{one.Column}</Block1Col><Block2Row>{other.Row}</Block2Row><Block2Col>{other.Column}</Block2Col><IsBreakable>{place.FenceHits > 0}</IsBreakable><Count>{Math.Max(1, place.FenceHits)}</Count>"
            );
        AddLanes("SwipeRow", "RowId", place.Lanes.FindAll(lane => !lane.IsLift));
        AddLanes("SwipeCol", "ColId", place.Lanes.FindAll(lane => lane.IsLift));
        if (place.Workshop is { } area)
            SayWorkshop(area.Corner, area.Height, area.Width, area.OnlyUpright);
    }

    public Place Place { get; }

    public Outline Outline => Place.Outline;

    /// <summary>What the level is about, in a sentence or two.</summary>
    public string Idea { get; set; } = "";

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

    /// <summary>
    /// What comes from the top, how many at once and every how many moves; into any column, or into one.
    /// </summary>
    public List<(int Id, int Count, int Interval, int Column)> Entering { get; } = [];

    public void LetIn(int id, int count, int interval, int column = -1) => Entering.Add((id, count, interval, column));

    /// <summary>Where things that find their own places look for them.</summary>
    public HashSet<Cell> Spots { get; set; } = [];

    /// <summary>Then what is put on the board is not asked for if all rows of goals are taken.</summary>
    public bool IsModest { get; set; }

    /// <summary>Rows of goals.</summary>
    public int Goals => objectives.Count(objective => objective != Objective.Orders) + orders.Count;

    /// <summary>Nothing covers it, though an object may stand there. Good for jelly.</summary>
    public bool IsOpen(Cell cell) => Codes.GetValueOrDefault(cell) == CellCode.Plain && !taken.Contains(cell);

    public bool IsFree(Cell cell) => IsOpen(cell) && !Ids.ContainsKey(cell);

    public void Take(Cell cell) => taken.Add(cell);

    public bool IsTaken(Cell cell) => taken.Contains(cell);

    public void Ask(int objective)
    {
        if (!IsModest || Goals < MostGoals)
            objectives.Add(objective);
    }

    /// <param name="count">Asked when the level is written: other things may add to it.</param>
    public void Order(int order, Func<int> count)
    {
        if (orders.Exists(other => other.Order == order) || (IsModest && Goals >= MostGoals))
            return;
        objectives.Add(Objective.Orders);
        orders.Add((order, count));
    }

    private void AddLanes(string element, string index, List<Lane> lanes)
    {
        // In their order, as the level editor writes them.
        lanes.Sort((one, next) => one.Index.CompareTo(next.Index));
        if (lanes.Count > 0)
            AddElement(
                element,
                $"<{index}>{string.Join(',', lanes.Select(lane => lane.Index))}</{index}><Direction>{string.Join(',', lanes.Select(lane => lane.IsForward ? 1 : 0))}</Direction><Interval>{string.Join(',', lanes.Select(lane => lane.Interval))}</Interval>"
            );
    }

    /// <summary>A part of the board where every match makes a special.</summary>
    public void SayWorkshop(Cell corner, int height, int width, bool onlyUpright = false)
    {
        AddElement("posAreaX", corner.Row);
        AddElement("posAreaY", corner.Column);
        AddElement("posAreaWidth", width);
        AddElement("posAreaHeight", height);
        if (onlyUpright)
            Lines.Add("<PosAreaPowerList>1</PosAreaPowerList><PosAreaPowerProb>100</PosAreaPowerProb>");
    }

    public int CountOf(int firstId, int lastId) => Ids.Values.Count(id => id >= firstId && id <= lastId);

    public void AddElement(string element, object value) =>
        Lines.Add(string.Create(CultureInfo.InvariantCulture, $"<{element}>{value}</{element}>"));

    public string Write()
    {
        StringBuilder text = new();
        Line(0, $"<!-- {Place.Kind}: {Idea} -->");
        Line(0, "<Level>");
        Line(1, $"<NoOfColors>{Palette.Length}</NoOfColors>");
        Line(1, $"<Star>{string.Join(',', Stars)}</Star>");
        Line(
            1,
            IsTimed
                ? $"<Mode>Time</Mode><TotalTime>{Limit}</TotalTime>"
                : $"<Mode>Moves</Mode><NoOfMoves>{Limit}</NoOfMoves>"
        );
        if (IsBossLevel)
        {
            objectives.IntersectWith([Objective.BossHealth, Objective.Bears]);
            orders.Clear();
        }

        // The game counts frozen fruit among the biscuits, and would ask for more of them than anybody sees.
        if (orders.Exists(order => order.Order == OrderId.FrozenFruit))
            objectives.Remove(Objective.Stone);
        var asked = Enumerable.Range(0, Math.Max(5, objectives.Max + 1)).Select(objectives.Contains);
        Line(1, $"<Objectives>{string.Join(',', asked)}</Objectives>");
        if (orders.Count > 0)
            Line(
                1,
                $"<Orders><No>{string.Join(',', orders.Select(order => order.Order))}</No><Counts>{string.Join(',', orders.Select(order => order.Count()))}</Counts></Orders>"
            );
        // Six rockets of a hundred miss what is asked for.
        Line(1, "<SquareMatchUpdate>2-70/5/20/5</SquareMatchUpdate>");
        foreach (var line in Lines)
            Line(1, line);
        // Belts run by the clock only where the player does.
        if (Place.Lanes.Count > 0)
            Line(1, $"<SwipeMode>{(IsTimed ? 1 : 0)}</SwipeMode>");
        WriteRows("Block", Codes, Outline.Rows);
        if (Ids.Count > 0)
            WriteRows("Candy", Ids, Ids.Keys.Max(cell => cell.Row) + 1);
        Line(0, "</Level>");
        return text.ToString();

        void Line(int depth, string line) => text.Append(' ', depth * 2).Append(line).Append('\n');

        void WriteRows(string element, Dictionary<Cell, int> values, int rows)
        {
            Line(1, $"<{element}>");
            for (var row = 0; row < rows; row++)
                Line(
                    2,
                    $"<{element}Tag>{string.Join(',', Enumerable.Range(0, Outline.Columns).Select(column => values.GetValueOrDefault(new Cell(row, column))))}</{element}Tag>"
                );
            Line(1, $"</{element}>");
        }
    }
}
