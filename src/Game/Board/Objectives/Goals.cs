using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What the player has to do to win the level. There are a few objectives, such as a score or all jelly. One of them is
/// the orders: things to collect or make, each with a number.
/// </summary>
public sealed partial class Goals : PartOfBoard
{
    /// <summary>Whether each <see cref="Objective"/> is still open. Levels may list fewer than there are.</summary>
    private bool[] objectives = new bool[5];

    /// <summary>
    /// The open orders, by <see cref="OrderId"/>. These are two lists as in level files, and because written boards set
    /// each of them by its name.
    /// </summary>
    private List<int> orderIds = [];

    /// <summary>How many the level asks for of the order at the same place of <see cref="orderIds"/>.</summary>
    private List<int> orderCounts = [];

    public IReadOnlyList<int> Orders => orderIds;

    /// <summary>How many the level asks for, order by order.</summary>
    public IReadOnlyList<int> OrderCounts => orderCounts;

    public bool IsOpen(int objective) => objective < objectives.Length && objectives[objective];

    internal bool IsOrdered(int order) => IsOpen(Objective.Orders) && orderIds.Contains(order);

    /// <summary>
    /// How many of an order are still to come: 0 or less if that is enough, or if it was never asked for.
    /// </summary>
    public int Left(int order)
    {
        var place = orderIds.IndexOf(order);
        if (place < 0 || place >= orderCounts.Count)
            return 0;
        var collected = Order.All[order].Counter(Board);
        return orderCounts[place] - collected;
    }

    /// <summary>
    /// All that a win needs. <see cref="Objective.FirstBoss"/> and <see cref="Objective.Bears"/> are no goals of their
    /// own.
    /// </summary>
    public bool AreObjectivesMet()
    {
        for (var objective = 0; objective < objectives.Length; objective++)
            if (objectives[objective] && objective is not (Objective.FirstBoss or Objective.Bears))
                return false;
        return true;
    }

    // ---- Changes ----

    /// <summary>Something that can be ordered was collected or made. Its row follows after the next fall.</summary>
    internal void Count(int order, int number = 1) => Order.All[order].Counter(Board) += number;

    /// <returns>Whether it was open.</returns>
    internal bool Meet(int objective)
    {
        var wasOpen = IsOpen(objective);
        if (wasOpen)
            objectives[objective] = false;
        return wasOpen;
    }

    internal void Open(int objective)
    {
        if (objective >= objectives.Length)
            Array.Resize(ref objectives, Objective.Count);
        objectives[objective] = true;
    }

    internal void AddOrder(int order, int number)
    {
        Open(Objective.Orders);
        orderIds.Add(order);
        orderCounts.Add(number);
    }

    internal void SetOrderCount(int place, int number) => orderCounts[place] = number;

    /// <summary>
    /// One more of these has appeared in the middle of the level. If they are ordered, it has to be collected, too.
    /// </summary>
    internal void AskForMore(int order)
    {
        var place = orderIds.IndexOf(order);
        if (place < 0 || place >= orderCounts.Count || Order.Find(order) is not { } ordered)
            return;
        orderCounts[place]++;
        ShowRemaining(ordered.Text(Board), Left(order));
    }

    // ---- From the level ----

    internal void Read(LevelDocument level)
    {
        objectives = [.. level.Bools("Objectives")];
        if (objectives.Length < 3)
            throw new LevelException("Objectives", "needs at least three entries");
        // Levels may be sent after the game, and a later version has goals that nobody can reach here.
        if (objectives.Skip(Objective.Count).Contains(true))
            throw new LevelException("Objectives", "has one that this version of the game does not know");
        if (IsOpen(Objective.Orders))
            ReadOrders(level);
    }

    private void ReadOrders(LevelDocument level)
    {
        var orders = level.Element("Orders");
        orderIds = orders.Ints("No");
        if (orderIds.Exists(order => Order.Find(order) is null))
            throw new LevelException("Orders/No", "has one that this version of the game does not know");
        orderCounts = orders.Ints("Counts");
        if (orderCounts.Count < orderIds.Count)
            throw new LevelException("Orders/Counts", "has fewer entries than Orders/No");
    }

    /// <summary>
    /// An order of 0 asks for everything of its kind that the level places. What cannot be counted there would be won
    /// at once.
    /// </summary>
    internal void Complete(LevelDocument level, LevelContents contents)
    {
        if (!IsOpen(Objective.Orders))
            return;
        ReadOrders(level);
        for (var place = 0; place < orderIds.Count; place++)
        {
            if (orderCounts[place] != 0)
                continue;
            if (Order.Find(orderIds[place])?.Placed is not { } placed)
                throw new LevelException(
                    "Orders/Counts",
                    string.Create(CultureInfo.InvariantCulture, $"order {orderIds[place]} has to say how many")
                );
            orderCounts[place] = placed(contents);
        }
    }
}
