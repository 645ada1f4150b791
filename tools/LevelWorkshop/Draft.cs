using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// A level while it is composed: its board, what it asks for, and what else its document will say.
/// <see cref="DraftDocument"/> writes it.
/// </summary>
public sealed class Draft
{
    /// <summary>Rows of goals for which the screen has room.</summary>
    public const int MostGoals = FreeGoalRows.LastGoalRow;

    /// <summary>Cells on which a large object or a pair of specials lies.</summary>
    private readonly HashSet<Cell> taken = [];

    private readonly SortedSet<int> objectives = [];
    private readonly List<(int Id, Func<int> Count)> orders = [];

    /// <param name="palette">Colours for what needs one; as many as the level has.</param>
    public Draft(Place place, int[] palette)
    {
        Place = place;
        Palette = palette;
        foreach (var cell in Outline.Cells)
            Codes[cell] = CellCode.Plain;
        foreach (var cell in place.ClosedGaps)
            Codes[cell] = CellCode.Wall;
        Lines.AddRange(PlaceElements.Of(place));
    }

    // ---- Given from the start ----

    public Place Place { get; }

    public Outline Outline => Place.Outline;

    public int[] Palette { get; }

    /// <summary>The id of a thing in one of the colours of the palette.</summary>
    /// <param name="firstId">Of the thing, in colour 1.</param>
    /// <param name="colour">Its place in the palette, from 0 on.</param>
    public int IdInColour(int firstId, int colour) => firstId + Palette[colour] - 1;

    /// <summary>It is played against the clock.</summary>
    public bool IsTimed { get; init; }

    /// <summary>Of the level: things that come in many kinds take turns by it.</summary>
    public int Number { get; init; }

    /// <summary>The names of the things in the plan's line.</summary>
    public IReadOnlyList<string> PlannedThings { get; init; } = [];

    // ---- The board ----

    /// <summary>What each cell is made of (<see cref="CellCode"/>).</summary>
    public Dictionary<Cell, int> Codes { get; } = [];

    /// <summary>
    /// What stands on the cells (<see cref="LevelId"/>). All others begin with any sweet, or with none.
    /// </summary>
    public Dictionary<Cell, int> Ids { get; } = [];

    /// <summary>Nothing covers the cell, though a thing may stand there.</summary>
    public bool IsOpen(Cell cell) => Codes.GetValueOrDefault(cell) == CellCode.Plain && !taken.Contains(cell);

    public bool IsFree(Cell cell) => IsOpen(cell) && !Ids.ContainsKey(cell);

    /// <summary>A large object or a pair of specials lies on the cell from now on.</summary>
    public void Take(Cell cell) => taken.Add(cell);

    public bool IsTaken(Cell cell) => taken.Contains(cell);

    /// <summary>How many things with this id stand on the board.</summary>
    public int CountOf(int id) => Ids.Values.Count(other => other == id);

    /// <summary>How many things stand there that have an id for each of the seven colours.</summary>
    /// <param name="firstId">That of colour 1.</param>
    public int CountInAllColours(int firstId) => Ids.Values.Count(id => Thing.HasColourOf(firstId, id));

    // ---- Goals ----

    private bool isAddingExtras;

    /// <summary>
    /// Puts something on the board that the plan does not name: it is asked for only if the screen has a row left for
    /// its goal. All else is asked for in any case, and a draft that gets too many goals by that is given up.
    /// </summary>
    public void AddExtras(Action add)
    {
        isAddingExtras = true;
        add();
        isAddingExtras = false;
    }

    /// <summary>Whoever beats the boss has won, so nothing else is asked for.</summary>
    public bool IsBossLevel { get; set; }

    /// <summary>Rows of goals on the screen.</summary>
    public int Goals => objectives.Count(objective => objective != Objective.Orders) + orders.Count;

    private bool IsGoalLeftOut => isAddingExtras && Goals >= MostGoals;

    /// <param name="objective">One of <see cref="Objective"/>, except orders.</param>
    public void AskFor(int objective)
    {
        if (!IsGoalLeftOut)
            objectives.Add(objective);
    }

    /// <summary>Does nothing for an order that the level has already.</summary>
    /// <param name="order">One of <see cref="OrderId"/>.</param>
    /// <param name="count">Called when the level is written: other things may add to it until then.</param>
    public void Order(int order, Func<int> count)
    {
        if (orders.Exists(other => other.Id == order) || IsGoalLeftOut)
            return;
        objectives.Add(Objective.Orders);
        orders.Add((order, count));
    }

    /// <summary>The orders as the document has them.</summary>
    internal List<(int Id, int Count)> FinalOrders =>
        IsBossLevel ? [] : orders.ConvertAll(order => (order.Id, order.Count()));

    /// <summary>The objectives as the document has them.</summary>
    internal SortedSet<int> FinalObjectives
    {
        get
        {
            if (IsBossLevel)
                return [.. objectives.Intersect([Objective.BossHealth, Objective.Bears])];
            // The game counts frozen fruit among the biscuits, and would ask for more of them than anybody sees.
            var hasFrozenFruit = orders.Exists(order => order.Id == OrderId.FrozenFruit);
            return hasFrozenFruit ? [.. objectives.Except([Objective.Stone])] : objectives;
        }
    }

    // ---- What enters from the top ----

    private const int AnyColumn = -1;

    /// <param name="Id">One of <see cref="FromTopId"/>.</param>
    /// <param name="Counter">
    /// Documents have one number for two things: how many come together, and for things that count down, with which
    /// number they begin.
    /// </param>
    /// <param name="Interval">Moves from one time to the next.</param>
    /// <param name="Column">Or <see cref="AnyColumn"/>.</param>
    public readonly record struct Entry(int Id, int Counter, int Interval, int Column);

    public List<Entry> Entries { get; } = [];

    /// <param name="atOnce">How many come together.</param>
    public void LetIn(int id, int atOnce, int interval, int column = AnyColumn) =>
        Entries.Add(new Entry(id, atOnce, interval, column));

    /// <summary>The same for a thing that counts down. One comes at a time.</summary>
    /// <param name="firstNumber">With which it begins.</param>
    public void LetCountingIn(int id, int firstNumber, int interval) =>
        Entries.Add(new Entry(id, firstNumber, interval, AnyColumn));

    // ---- The rest of the document ----

    /// <summary>What the level is about, in a sentence or two.</summary>
    public string Idea { get; set; } = "";

    /// <summary>Everything else that the document says, as finished elements in its order.</summary>
    public List<string> Lines { get; } = [];

    public void AddElement(string element, object value) =>
        Lines.Add(string.Create(CultureInfo.InvariantCulture, $"<{element}>{value}</{element}>"));

    /// <summary>Adds an element with a value for each of some things, such as their rows.</summary>
    public void AddList<T, TValue>(string element, IEnumerable<T> things, Func<T, TValue> value) =>
        AddElement(element, string.Join(',', things.Select(value)));

    public string Write() => DraftDocument.Write(this);
}
