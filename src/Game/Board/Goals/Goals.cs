namespace Pelloria.Game;

/// <summary>
/// What the player has to do to win the level. There are a few objectives, such as a score or all jelly. One of them is
/// the orders: things to collect or make, each with a number.
/// </summary>
public sealed class Goals : BoardPart
{
    /// <summary>Whether each <see cref="Objective"/> is still open. Written boards know the list by its name.</summary>
    private bool[] objectives = new bool[Objective.Count];

    /// <summary>The open orders, by <see cref="OrderId"/>.</summary>
    public IReadOnlyList<int> Orders => [.. Board.OpenOrders.All.Select(order => order.Id)];

    public bool IsOpen(int objective) => objectives[objective];

    internal bool IsOrdered(int order) => IsOpen(Objective.Orders) && Board.OpenOrders.Has(order);

    /// <summary>
    /// How many of an order are still to come: 0 or less if that is enough, or if it was never asked for.
    /// </summary>
    public int CountLeft(int order) => Board.OpenOrders.Find(order)?.CountLeft(Board) ?? 0;

    /// <summary>
    /// All that a win needs. <see cref="Objective.FirstBoss"/> and <see cref="Objective.Bears"/> are no goals of their
    /// own.
    /// </summary>
    public bool AreObjectivesMet()
    {
        for (var objective = 0; objective < objectives.Length; objective++)
            if (IsOpen(objective) && objective is not (Objective.FirstBoss or Objective.Bears))
                return false;
        return true;
    }

    // ---- Changes ----

    /// <summary>Something that can be ordered was collected or made. Its row follows after the next fall.</summary>
    internal void CountCollected(int order, int number = 1) => Order.All[order].TallyOn(Board).Count += number;

    /// <returns>Whether it was open.</returns>
    internal bool MarkMet(int objective)
    {
        var wasOpen = IsOpen(objective);
        objectives[objective] = false;
        return wasOpen;
    }

    internal void Open(int objective) => objectives[objective] = true;

    internal void AddOrder(int order, int number)
    {
        Open(Objective.Orders);
        Board.OpenOrders.Add(order, number);
    }

    /// <summary>
    /// One more of these has appeared in the middle of the level. If they are ordered, it has to be collected, too.
    /// </summary>
    internal void IncreaseOrder(int order)
    {
        if (Board.OpenOrders.Find(order) is not { } ordered)
            return;
        ordered.Wanted++;
        GoalPanel.ShowRemaining(ordered.Definition.TallyOn(Board).Text, ordered.CountLeft(Board));
    }

    // ---- From the level ----

    internal void Read(LevelDocument level)
    {
        const int fewestInLevel = 3;
        objectives = [.. level.GetBools("Objectives")];
        if (objectives.Length < fewestInLevel)
            throw new LevelException("Objectives", "needs at least three entries");

        // Levels may be sent after the game, and a later version has goals that nobody can reach here.
        if (objectives.Skip(Objective.Count).Contains(true))
            throw new LevelException("Objectives", "has one that this version of the game does not know");

        // Those that a level leaves out are not open.
        Array.Resize(ref objectives, Objective.Count);
        if (IsOpen(Objective.Orders))
            Board.OpenOrders.Read(level);
    }

    /// <summary>Called when the level has placed all its things, which some orders ask for.</summary>
    internal void CountPlacedThings(LevelContents contents)
    {
        if (IsOpen(Objective.Orders))
            Board.OpenOrders.CountPlaced(contents);
    }
}
