namespace Pelloria.Game;

/// <summary>
/// Puts things at the front of the queue that the player needs and does not have on the board: what an open goal asks
/// for, and jars for pretzels. Otherwise he would wait for them, and might run out of moves.
/// </summary>
public sealed class NeededFromTop : BoardPart
{
    // ---- What is missing on the board ----

    /// <summary>
    /// Puts each missing thing before all that is queued, also before those from the lines above. Ingredients and
    /// ordered things that are queued already keep their places. So a pretzel jar enters first, then an ice bag, then
    /// what is ordered, and at last the ingredient.
    /// </summary>
    /// <param name="column">Where the next thing enters.</param>
    internal void QueueMissingFirst(int column)
    {
        if (IsIngredientMissing)
            PutFirstUnlessQueued(Board.FromTopRules.RuleOf(FromTopId.Ingredient));

        foreach (var order in Order.All)
            if (order.FindRefillRule is { } refill && Board.Goals.IsOrdered(order.Id))
                PutFirstUnlessQueued(refill(Board));

        if (IsIceBagMissingIn(column))
            Board.FromTopQueue.MoveToFront(Board.FromTopRules.FindUnfinished(IsIceBag));

        if (Board.PretzelJars.PretzelJarsOnBoard.Count == 0)
            Board.FromTopQueue.MoveToFront(Board.FromTopRules.FindUnfinished(id => id == FromTopId.PretzelJar));
    }

    private void PutFirstUnlessQueued(FromTopRule? rule)
    {
        if (rule is not null && !Board.FromTopQueue.IsQueued(rule))
            Board.FromTopQueue.AddToFront(rule);
    }

    private bool IsIngredientMissing =>
        Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.IngredientsOnBoard.Count == 0;

    private bool IsIceBagMissingIn(int column) =>
        Board.OpenOrders.Has(OrderId.IceBag) && Board.IceBagEntries.AreBagsMissingIn(column);

    internal static bool IsIceBag(int id) => id is >= FromTopId.IceBags and <= FromTopId.LastIceBag;

    /// <summary>
    /// A missing ingredient need not wait for one of its own columns, except in a column that had gaps before this
    /// fall.
    /// </summary>
    internal bool MayMissingIngredientEnter(int column) => IsIngredientMissing && !Board.FallForecast.HadGaps(column);

    /// <summary>A missing ice bag may also enter in the columns of other colours, if they lead to an exit.</summary>
    internal bool MayMissingIceBagEnter(int column) => IsIceBagMissingIn(column);

    // ---- What can enter in few columns ----

    /// <summary>
    /// Things that may enter in few columns must not miss the chance when a sweet falls into one of these. Those that
    /// are queued go to the front; a <see cref="FromTopRule"/> lets pineapples in only where they may come.
    /// </summary>
    internal void PreferThingsOfColumn(int column)
    {
        if (Board.Ingredients.IngredientEntryColumns.Contains(column) && !MayMissingIngredientEnter(column))
            MoveToFrontIfQueued(FromTopId.Ingredient);

        if (Board.Flowers.FlowerEntryColumns.Contains(column))
        {
            MoveToFrontIfQueued(FromTopId.Flower);
            MoveToFrontIfQueued(FromTopId.CookieDoll);
        }

        MoveToFrontIfQueued(FromTopId.Pineapple);
    }

    private void MoveToFrontIfQueued(int id)
    {
        if (Board.FromTopRules.RuleOf(id) is { } rule && Board.FromTopQueue.IsQueued(rule))
            Board.FromTopQueue.MoveToFront(rule);
    }
}
