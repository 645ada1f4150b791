namespace Pelloria.Game;

/// <summary>
/// The players who compete in one slot of a ranked tournament, and the rank among them of the player on this device.
/// Their rows come from the cloud one by one.
/// </summary>
internal sealed class SlotPlayers
{
    /// <summary>Sorted, the best first, once the list is complete.</summary>
    public List<TournamentPlayer> Rows { get; private set; } = [];

    /// <summary>All rows have come. Until then nobody knows the player's rank.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>1 until the list knows better.</summary>
    public int OwnRank { get; private set; } = 1;

    public TournamentPlayer? OwnRow => Rows.Find(one => one.IsMe);

    /// <summary>The player has nobody to compete with.</summary>
    public bool IsPlayerAlone => Rows.Count < 2;

    /// <summary>The player's row when the list was complete last.</summary>
    private TournamentPlayer? lastOwnRow;

    // ---- The rows come ----

    /// <summary>Adds a player, or replaces their row.</summary>
    public void Put(TournamentPlayer row)
    {
        var index = Rows.FindIndex(one => one.PlayerId == row.PlayerId);
        if (index < 0)
            Rows.Add(row);
        else
            Rows[index] = row;
    }

    public void Sort() => Rows = Standings.Sort(Rows);

    /// <summary>The cloud is asked again. The rows that are known stay until then, but the rank is open.</summary>
    public void AwaitNewList() => (OwnRank, IsComplete) = (1, false);

    /// <summary>The last row has come.</summary>
    public void Complete()
    {
        RemoveFormerSelf();
        IsComplete = true;
        Sort();
    }

    /// <summary>
    /// A login may have given the player another id, and with it another row. The old one is no rival of theirs.
    /// </summary>
    private void RemoveFormerSelf()
    {
        if (lastOwnRow is { IsMe: false } former)
            Rows.RemoveAll(one => one.PlayerId == former.PlayerId);
        lastOwnRow = OwnRow;
    }

    // ---- The player's rank ----

    /// <summary>Finds the player's rank while the tournament runs. Without a row of theirs it stays as it is.</summary>
    public void UpdateOwnRank()
    {
        var rankInList = Standings.FindOwnRank(Rows);
        if (rankInList > 0)
            OwnRank = rankInList;
    }

    /// <summary>
    /// Finds the rank that decides about the prize. A player whom the list does not have comes behind all others.
    /// </summary>
    public void FixFinalRank()
    {
        if (IsPlayerAlone)
        {
            OwnRank = 1;
            return;
        }

        var rankInList = Standings.FindOwnRank(Rows);
        var lastRank = Rows.Count + 1;
        OwnRank = rankInList > 0 ? rankInList : lastRank;
    }
}
