using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Finds the texts of the objective rows on the screen.</summary>
public sealed partial class Goals : PartOfBoard
{
    private SceneObject? objectiveRoot;

    /// <summary>What holds the rows on the screen.</summary>
    internal SceneObject? Rows => objectiveRoot;

    /// <summary>Open objectives by <see cref="Objective"/>. Test the length: levels may list fewer than there are.</summary>
    private bool[] objectives = new bool[5];

    /// <summary>The orders by row: what (<see cref="OrderId"/>) and how many.</summary>
    private List<int> orderIds = [], orderCounts = [];

    /// <summary>What is still ordered, by row.</summary>
    public IReadOnlyList<int> Orders => orderIds;

    /// <summary>How many of each order, by row.</summary>
    public IReadOnlyList<int> Asked => orderCounts;

    /// <summary>The names of the rows of objectives that are no orders.</summary>
    private static readonly (int Flag, string Row, BoardText Text)[] ObjectiveRows =
    [
        (Objective.Jelly, ObjectiveRow.Jelly, Jelly.Text),
        (Objective.Stone, ObjectiveRow.Stone, Stones.Text),
        (Objective.Ingredients, ObjectiveRow.Ingredients, Ingredients.Text),
        (Objective.Tray, ObjectiveRow.Trays, Trays.Text),
        (Objective.Flowers, ObjectiveRow.Flowers, Flowers.Text),
        (Objective.Birds, ObjectiveRow.Birds, Birds.Text),
    ];

    public bool IsOpen(int objective) => objective < objectives.Length && objectives[objective];

    /// <returns>Whether it was open.</returns>
    internal bool Meet(int objective)
    {
        var wasOpen = IsOpen(objective);
        if (wasOpen) objectives[objective] = false;
        return wasOpen;
    }

    /// <summary>The player has to reach it, too.</summary>
    internal void Ask(int objective)
    {
        if (objective >= objectives.Length) Array.Resize(ref objectives, Objective.Count);
        objectives[objective] = true;
    }

    internal void AskFor(int order, int number)
    {
        Ask(Objective.Orders);
        orderIds.Add(order);
        orderCounts.Add(number);
    }

    internal void SetAsked(int row, int number) => orderCounts[row] = number;

    /// <summary>What appears in the middle of a level and is ordered has to be collected, too.</summary>
    internal void AskForMore(int order)
    {
        var row = orderIds.IndexOf(order);
        if (row < 0 || row >= orderCounts.Count || Order.Find(order) is not { } ordered) return;
        orderCounts[row]++;
        ShowRemaining(ordered.Text(Board), Left(order));
    }

    /// <summary>Something that can be ordered was collected or made. Its row follows after the next fall.</summary>
    internal void Count(int order, int number = 1) => Order.All[order].Counter(Board) += number;

    /// <summary>How many of an order are still to come: 0 or less if that is enough, or if it was never asked for.</summary>
    public int Left(int order) => orderIds.IndexOf(order) is >= 0 and var row && row < orderCounts.Count ? orderCounts[row] - Order.All[order].Counter(Board) : 0;

    internal void Read(LevelDocument level)
    {
        objectives = [.. level.Bools("Objectives")];
        if (objectives.Length < 3) throw new LevelException("Objectives", "needs at least three entries");
        // Levels may be sent after the game, and a later version has goals that nobody can reach here.
        if (objectives.Skip(Objective.Count).Contains(true)) throw new LevelException("Objectives", "has one that this version of the game does not know");
        if (IsOpen(Objective.Orders)) ReadOrders(level);
    }

    private void ReadOrders(LevelDocument level)
    {
        var orders = level.Element("Orders");
        orderIds = orders.Ints("No");
        if (orderIds.Exists(order => Order.Find(order) is null)) throw new LevelException("Orders/No", "has one that this version of the game does not know");
        orderCounts = orders.Ints("Counts");
        if (orderCounts.Count < orderIds.Count) throw new LevelException("Orders/Counts", "has fewer entries than Orders/No");
    }

    /// <summary>An order of 0 asks for everything of its kind that the level places. What cannot be counted there would be won at once.</summary>
    internal void Complete(LevelDocument level, LevelContents contents)
    {
        if (!IsOpen(Objective.Orders)) return;
        ReadOrders(level);
        for (var row = 0; row < orderIds.Count; row++)
        {
            if (orderCounts[row] != 0) continue;
            if (Order.Find(orderIds[row])?.Placed is not { } placed)
                throw new LevelException("Orders/Counts", string.Create(CultureInfo.InvariantCulture, $"order {orderIds[row]} has to say how many"));
            orderCounts[row] = placed(contents);
        }
    }

    internal void ShowOn(SceneObject? rows)
    {
        objectiveRoot = rows;
        FindObjectiveTexts();
    }

    private void FindObjectiveTexts()
    {
        foreach (var (flag, row, text) in ObjectiveRows)
            if (IsOpen(flag) && CountOf(row) is { } found) text(Board) = found;
        if (!IsOpen(Objective.Orders)) return;
        foreach (var id in orderIds)
            if (Order.Find(id) is { } order && CountOf(ObjectiveRow.OfOrder(id)) is { } found)
                order.Text(Board) = found;
    }

    private TextView? CountOf(string row)
    {
        if (objectiveRoot == null) return null;
        var count = objectiveRoot.Find($"{row}/{ObjectiveRow.Count}");
        return count == null ? null : count.Get<TextView>();
    }

    internal SceneObject? IconOf(int order) => IconOf(ObjectiveRow.OfOrder(order));

    internal SceneObject? IconOf(string row) => objectiveRoot == null ? null : objectiveRoot.Find($"{row}/{ObjectiveRow.Icon}");

    internal bool IsOrdered(int order) => IsOpen(Objective.Orders) && orderIds.Contains(order);
}
