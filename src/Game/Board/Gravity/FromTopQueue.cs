using System.Globalization;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What enters next from the top of the board. What is due with a move is queued when the move before it ends.
/// </summary>
public sealed class FromTopQueue : PartOfBoard, IWrittenAsLists
{
    /// <summary>A rule stands here once for each thing that it sends.</summary>
    private List<FromTopRule> queue = [];

    internal bool IsEmpty => queue.Count == 0;

    internal bool IsQueued(FromTopRule rule) => queue.Contains(rule);

    // ---- At the end of a move ----

    /// <summary>
    /// At the end of every move that counts: queues what is due with the next one, and candy bags before all others.
    /// </summary>
    internal void PlanNextMove()
    {
        if (Board.FromTopRules.All.Count == 0)
            return;
        QueueForNextMove();
        if (Board.OpenOrders.Has(OrderId.CandyBag))
            Board.ReturningCandyBags.PutFirst();
    }

    /// <summary>
    /// Queues what is due with the coming move. The board asks once before the player's first move, too.
    /// </summary>
    internal void QueueForNextMove()
    {
        var rules = Board.FromTopRules.All;
        var isAllSent = IsEmpty && rules.All(rule => rule.Left == 0);
        if (isAllSent)
        {
            Board.FromTopRules.Forget();
            return;
        }

        var comingMove = MovesMade + 1;
        foreach (var rule in rules)
        {
            var comesAfterMoves = !DropsByMatches.IsQueuedByMatchesOnly(rule.Id);
            if (!comesAfterMoves || IsQueued(rule) || !rule.IsDueWith(comingMove))
                continue;
            rule.UseInterval();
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
        var things = Board.FromTopCountLists.ThingsAtOnce(rule.Id);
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

    /// <summary>
    /// Offers one sweet to the queue: each rule in turn may make its thing of it, until one does, and leaves the queue.
    /// </summary>
    /// <param name="tryMake">Makes the rule's thing; false if the thing has to wait.</param>
    /// <remarks> A rule that has sent all its things leaves the queue as well. That takes up the turn of the rule
    /// behind it, which has to wait for the next sweet. </remarks>
    internal void OfferSweet(Func<FromTopRule, bool> tryMake)
    {
        for (var turn = 0; turn < queue.Count; turn++)
        {
            var rule = queue[turn];
            var isUsedUp = rule.Left == 0;
            if (isUsedUp)
            {
                queue.RemoveAt(turn);
            }
            else if (tryMake(rule))
            {
                queue.RemoveAt(turn);
                return;
            }
        }
    }

    /// <summary>Written boards have the places of the rules in the level's list.</summary>
    IEnumerable<WrittenList> IWrittenAsLists.WrittenLists =>
        [new("rulesToFall", queue.Select(rule => Digits(Board.FromTopRules.PlaceOf(rule))), QueueRulesAt)];

    private void QueueRulesAt(string[] places) =>
        queue = [.. places.Select(place => Board.FromTopRules.All[int.Parse(place, CultureInfo.InvariantCulture)])];
}
