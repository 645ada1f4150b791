namespace Pelloria.Game;

/// <summary>
/// Puts things at the front of the queue that an open goal asks for while none is on the board. Otherwise the player
/// would wait for them, and might run out of moves.
/// </summary>
public sealed class NeededFromTop : PartOfBoard
{
    /// <summary>The first thing here is the last in the queue: each that follows is put before it.</summary>
    /// <param name="column">Where the next thing enters.</param>
    internal void PutFirst(int column)
    {
        if (IsIngredientMissing)
            AddFirstUnlessQueued(Board.FromTopRules.RuleOf(FromTopId.Ingredient));
        foreach (var order in Order.All)
            if (order.Refill is { } refill && Board.Goals.IsOrdered(order.Id))
                AddFirstUnlessQueued(refill(Board));
        if (IsIceBagMissingIn(column))
            Board.FromTopQueue.MoveFirst(Board.FromTopRules.FindWithLeft(IsIceBag));
        if (Board.PretzelJars.PretzelJarsOnBoard.Count == 0)
            Board.FromTopQueue.MoveFirst(Board.FromTopRules.FindWithLeft(id => id == FromTopId.PretzelJar));
    }

    private void AddFirstUnlessQueued(FromTopRule? rule)
    {
        if (rule is not null && !Board.FromTopQueue.IsQueued(rule))
            Board.FromTopQueue.AddFirst(rule);
    }

    // ---- What is missing ----

    private bool IsIngredientMissing =>
        Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.IngredientsOnBoard.Count == 0;

    private bool IsIceBagMissingIn(int column) =>
        Board.OpenOrders.Has(OrderId.IceBag) && Board.IceBagEntries.AreBagsMissingIn(column);

    private static bool IsIceBag(int id) => id is >= FromTopId.IceBags and <= FromTopId.LastIceBag;

    /// <summary>A missing ingredient need not wait for one of its own columns.</summary>
    internal bool MayIngredientEnterAnywhere(int column) => IsIngredientMissing && !Board.FallForecast.HadGaps(column);

    /// <summary>The same for an ice bag.</summary>
    internal bool MayIceBagEnterAnywhere(int column) => IsIceBagMissingIn(column);

    // ---- What has few columns ----

    /// <summary>
    /// Things that may enter in few columns only use the chance when a sweet falls into one of these.
    /// </summary>
    internal void PutThingsOfColumnFirst(int column)
    {
        if (Board.Ingredients.IngredientEntryColumns.Contains(column) && !MayIngredientEnterAnywhere(column))
            MoveFirstIfQueued(FromTopId.Ingredient);
        if (Board.Flowers.FlowerEntryColumns.Contains(column))
        {
            MoveFirstIfQueued(FromTopId.Flower);
            MoveFirstIfQueued(FromTopId.CookieDoll);
        }

        MoveFirstIfQueued(FromTopId.Pineapple);
    }

    private void MoveFirstIfQueued(int id)
    {
        if (Board.FromTopRules.RuleOf(id) is { } rule && Board.FromTopQueue.IsQueued(rule))
            Board.FromTopQueue.MoveFirst(rule);
    }
}
