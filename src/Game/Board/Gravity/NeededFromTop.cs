namespace Pelloria.Game;

/// <summary>
/// Puts things at the front of the queue that an open goal asks for while none is on the board. Otherwise the player
/// would wait for them, and might run out of moves.
/// </summary>
public sealed class NeededFromTop : PartOfBoard
{
    private FromTopQueue Queue => Board.FromTopQueue;

    /// <summary>
    /// The next ice bag may enter in any column, not only in those of the level: a goal asks for one, and none is on
    /// the board.
    /// </summary>
    internal bool MayIceBagEnterAnywhere { get; private set; }

    /// <summary>The same for the next ingredient.</summary>
    internal bool MayIngredientEnterAnywhere { get; private set; }

    /// <summary>The order matters: what is put first here at last enters before all others.</summary>
    /// <param name="column">Where the next thing enters.</param>
    internal void PutFirst(int column)
    {
        PutMissingIngredientFirst(column);
        foreach (var order in Order.All)
            if (order.Refill is { } refill && Board.Goals.IsOrdered(order.Id))
                Queue.AddFirstUnlessQueued(refill(Board));
        PutMissingIceBagFirst(column);
        if (Board.PretzelJars.PretzelJarsOnBoard.Count == 0)
            Queue.MoveRemainingFirst(id => id == FromTopId.PretzelJar);
    }

    private void PutMissingIngredientFirst(int column)
    {
        var isMissing = Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.IngredientsOnBoard.Count == 0;
        MayIngredientEnterAnywhere = isMissing && !Board.FallForecast.HadGaps(column);
        if (isMissing)
            Queue.AddFirstUnlessQueued(Board.FromTopRules.RuleOf(FromTopId.Ingredient));
    }

    private void PutMissingIceBagFirst(int column)
    {
        var isMissing = Board.OpenOrders.Has(OrderId.IceBag) && Board.IceBagEntries.AreBagsMissingIn(column);
        MayIceBagEnterAnywhere =
            isMissing && Queue.MoveRemainingFirst(id => id is >= FromTopId.IceBags and <= FromTopId.LastIceBag);
    }

    /// <summary>
    /// Things that may enter in few columns only use the chance when a sweet falls into one of these.
    /// </summary>
    internal void PutThingsOfColumnFirst(int column)
    {
        if (Board.Ingredients.IngredientEntryColumns.Contains(column) && !MayIngredientEnterAnywhere)
            Queue.MoveFirstIfQueued(FromTopId.Ingredient);
        if (Board.Flowers.FlowerEntryColumns.Contains(column))
        {
            Queue.MoveFirstIfQueued(FromTopId.Flower);
            Queue.MoveFirstIfQueued(FromTopId.CookieDoll);
        }

        Queue.MoveFirstIfQueued(FromTopId.Pineapple);
    }
}
