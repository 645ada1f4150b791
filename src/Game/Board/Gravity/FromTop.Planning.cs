namespace Pelloria.Game;

/// <summary>Keeps the level's rules for things from the top, and queues what is due with the coming move.</summary>
public sealed partial class FromTop
{
    private List<FromTopRule> rules = [];

    /// <summary>
    /// The counts that the level gives: what a thing counts down from, or how many pieces it brings.
    /// </summary>
    private List<FromTopCounts> counts = [];

    /// <summary>The numbers of pieces of those things that count down and bring several pieces.</summary>
    private List<FromTopCounts> secondCounts = [];

    /// <summary>What enters next. A rule stands here once for each thing that it sends.</summary>
    private List<FromTopRule> queue = [];

    /// <summary>What the level sends in, or has sent in (<see cref="FromTopId"/>).</summary>
    internal IEnumerable<int> Ids => rules.Select(rule => rule.Id);

    /// <summary>The first rule with this id; null if the level has none.</summary>
    internal FromTopRule? RuleOf(int id) => rules.Find(rule => rule.Id == id);

    internal bool IsQueued(FromTopRule rule) => queue.Contains(rule);

    public bool HasLeft(int id) => rules.Exists(rule => rule.Id == id && rule.Left > 0);

    /// <summary>One more will come, also if the level never had it.</summary>
    internal void AddOne(int id)
    {
        var rule = RuleOf(id);
        if (rule is null)
        {
            rule = new FromTopRule(id);
            rules.Add(rule);
        }

        rule.Left++;
    }

    // ---- Counts ----

    private FromTopCounts? CountsOf(int id) => counts.Find(one => one.Id == id);

    internal bool HasCounts(int id) => CountsOf(id) is not null;

    /// <summary>What the next thing of this id counts down from; null if the level doesn't say.</summary>
    internal int? TakeCount(int id) => CountsOf(id)?.TakeNext();

    /// <inheritdoc cref="FromTopCounts.TakeAllOfBag"/>
    /// <returns>Null if the level has no counts for this id.</returns>
    internal string? TakeCountsOfBag(int id, char betweenBags, string usual) =>
        CountsOf(id)?.TakeAllOfBag(betweenBags, usual);

    // ---- Queueing ----

    /// <summary>
    /// At the end of every move that counts: queues what is due with the next one, and candy bags before all others.
    /// </summary>
    internal void PlanNextMove()
    {
        if (rules.Count == 0)
            return;
        QueueWhatIsDue();
        if (Board.OpenOrders.Has(OrderId.CandyBag))
            Board.ReturningCandyBags.PutFirst();
    }

    /// <summary>
    /// Queues what is due with the coming move. The board asks once before the player's first move, too.
    /// </summary>
    internal void QueueWhatIsDue()
    {
        var isAllSent = queue.Count == 0 && rules.TrueForAll(rule => rule.Left == 0);
        if (isAllSent)
        {
            rules.Clear();
            return;
        }

        var comingMove = MovesMade + 1;
        foreach (var rule in rules)
        {
            var isDue = !IsQueuedByMatchesOnly(rule.Id) && !IsQueued(rule) && rule.IsDueWith(comingMove);
            if (!isDue)
                continue;
            rule.UseInterval();
            var maySeveralCome = FromTopKind.Of(rule.Id) is { AllowsSeveralInMove: true };
            Queue(rule, maySeveralCome ? ThingsAtOnce(rule.Id) : 1);
        }
    }

    /// <summary>
    /// How many things of an id are queued at once: as many as its count says. An id without a count goes by the first
    /// one of the level.
    /// </summary>
    private int ThingsAtOnce(int id)
    {
        var source = CountsOf(id) ?? counts.FirstOrDefault();
        return source is null ? 1 : source.Values.ToIntOrDefault(1);
    }

    private void Queue(FromTopRule rule, int things)
    {
        for (var i = 0; i < things; i++)
            queue.Add(rule);
    }

    /// <summary>One more thing of this id enters before all others, if the level has a rule for it.</summary>
    internal void SendNext(int id)
    {
        if (RuleOf(id) is { } rule)
            queue.Insert(0, rule);
    }
}
