using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What enters next from the top of the board. What is due with a move is queued when the move before it ends.
/// </summary>
public sealed class FromTopQueue : BoardPart, ISerializedAsLists
{
    /// <summary>A rule stands here once for each thing that it sends.</summary>
    private List<FromTopRule> queue = [];

    internal bool IsEmpty => queue.Count == 0;

    internal bool IsQueued(FromTopRule rule) => queue.Contains(rule);

    // ---- What is due after some moves ----

    /// <summary>A new board has come to rest: queues what enters with the player's first move.</summary>
    internal void QueueForFirstMove() => QueueScheduled();

    /// <summary>
    /// Called at the end of every move that counts. If candy bags are ordered, those that have left in this move come
    /// first, or a new one if the board has none.
    /// </summary>
    internal void QueueForNextMove()
    {
        if (Board.FromTopRules.All.Count == 0)
            return;
        QueueScheduled();
        if (Board.OpenOrders.Has(OrderId.CandyBag))
            Board.ReturningCandyBags.QueueFirst();
    }

    private void QueueScheduled()
    {
        var rules = Board.FromTopRules.All;
        var isAllSent = IsEmpty && rules.All(rule => rule.Left == 0);
        if (isAllSent)
        {
            Board.FromTopRules.Clear();
            return;
        }

        var comingMove = MovesMade + 1;
        foreach (var rule in rules)
        {
            if (!DropsByMatches.IsQueuedAfterMoves(rule.Id) || IsQueued(rule) || !rule.IsDueAtMove(comingMove))
                continue;
            rule.AdvanceInterval();
            var maySeveralCome = FromTopKind.Of(rule.Id) is { MayRepeatInMove: true };
            if (maySeveralCome)
                AddAllAtOnce(rule);
            else
                queue.Add(rule);
        }
    }

    /// <summary>Queues as many things as the level's count for the rule says.</summary>
    internal void AddAllAtOnce(FromTopRule rule)
    {
        var things = Board.FromTopCountLists.CountAtOnce(rule.Id);
        for (var i = 0; i < things; i++)
            queue.Add(rule);
    }

    // ---- The front ----

    /// <summary>One more thing of the rule enters before all others, also if some are queued.</summary>
    internal void AddToFront(FromTopRule rule) => queue.Insert(0, rule);

    /// <summary>
    /// The next thing of the rule enters before all others. If none was queued, it is one more. Does nothing without a
    /// rule.
    /// </summary>
    internal void MoveToFront(FromTopRule? rule)
    {
        if (rule is null)
            return;
        queue.Remove(rule);
        AddToFront(rule);
    }

    // ---- A sweet comes in ----

    /// <summary>
    /// Offers a sweet to the rules in the queue, one after the other, until one of them makes its thing of it.
    /// </summary>
    /// <param name="tryMake">Makes the rule's thing; false if the thing has to wait.</param>
    /// <remarks>
    /// A rule that has sent all its things leaves the queue, and the one behind it loses its turn: it has to wait for
    /// the next sweet. Levels are made for that, and tests/boards/from-top.txt plays it.
    /// </remarks>
    internal void OfferSweet(Func<FromTopRule, bool> tryMake)
    {
        var place = 0;
        while (place < queue.Count)
        {
            var rule = queue[place];
            var isUsedUp = rule.Left == 0;
            var hasMade = !isUsedUp && tryMake(rule);
            if (isUsedUp || hasMade)
                queue.RemoveAt(place);
            if (hasMade)
                return;

            // After a removal, this passes over the rule that has moved up.
            place++;
        }
    }

    /// <summary>Written boards have the places of the rules in the level's list.</summary>
    IEnumerable<SerializedList> ISerializedAsLists.WrittenLists =>
        [new("rulesToFall", queue.Select(rule => FormatNumber(Board.FromTopRules.IndexOfRule(rule))), QueueRulesAt)];

    private void QueueRulesAt(string[] places) =>
        queue = [.. places.Select(place => Board.FromTopRules.All[int.Parse(place, CultureInfo.InvariantCulture)])];
}
