using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Puts things at the front of the queue that an open goal asks for while none is on the board. Otherwise the player
/// would wait for them, and might run out of moves.
/// </summary>
public sealed partial class FromTop
{
    /// <summary>A goal asks for ice bags and none is on the board: the next one may enter in any column.</summary>
    internal bool IsIceBagForced { get; private set; }

    /// <summary>The same for ingredients.</summary>
    internal bool IsIngredientForced { get; private set; }

    /// <summary>The order matters: what is put first here at last enters before all others.</summary>
    /// <param name="column">Where the next thing enters.</param>
    private void PutWhatGoalsLackFirst(int column)
    {
        PutMissingIngredientFirst(column);
        foreach (var order in Order.All)
            if (order.Refill is { } refill && Board.Goals.IsOrdered(order.Id))
                QueueFirst(refill(Board));
        PutMissingIceBagFirst(column);
        if (Board.PretzelJars.PretzelJarsOnBoard.Count == 0)
            MoveRemainingFirst(id => id == FromTopId.PretzelJar);
    }

    private void PutMissingIngredientFirst(int column)
    {
        var isMissing = Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.IngredientsOnBoard.Count == 0;
        IsIngredientForced = isMissing && !Board.FallForecast.HadGaps(column);
        if (isMissing)
            QueueFirst(RuleOf(FromTopId.Ingredient));
    }

    private void PutMissingIceBagFirst(int column)
    {
        var isMissing = Board.OpenOrders.Has(OrderId.IceBag) && Board.IceBags.AreMissedIn(column);
        IsIceBagForced = isMissing && MoveRemainingFirst(id => id is >= FromTopId.IceBags and <= FromTopId.LastIceBag);
    }

    /// <summary>
    /// Things that may enter in few columns only use the chance when a sweet falls into one of these.
    /// </summary>
    private void PutThingsOfColumnFirst(int column)
    {
        if (Board.Ingredients.IngredientEntryColumns.Contains(column) && !IsIngredientForced)
            MoveFirstIfQueued(FromTopId.Ingredient);
        if (Board.Flowers.FlowerEntryColumns.Contains(column))
        {
            MoveFirstIfQueued(FromTopId.Flower);
            MoveFirstIfQueued(FromTopId.CookieDoll);
        }

        MoveFirstIfQueued(FromTopId.Pineapple);
    }

    // ---- The front of the queue ----

    /// <summary>Puts a rule at the front unless it is queued already, wherever it is then.</summary>
    private void QueueFirst(FromTopRule? rule)
    {
        if (rule is not null && !IsQueued(rule))
            queue.Insert(0, rule);
    }

    private void MoveFirstIfQueued(int id)
    {
        if (RuleOf(id) is { } rule && IsQueued(rule))
            MoveFirst(rule);
    }

    /// <summary>Finds the first rule with such an id that still has things to send, and puts it at the front.</summary>
    /// <returns>Whether there is one.</returns>
    internal bool MoveRemainingFirst(Func<int, bool> isWanted)
    {
        var rule = rules.Find(rule => isWanted(rule.Id) && rule.Left >= 1);
        if (rule is null)
            return false;
        MoveFirst(rule);
        return true;
    }

    private void MoveFirst(FromTopRule rule)
    {
        queue.Remove(rule);
        queue.Insert(0, rule);
    }
}
