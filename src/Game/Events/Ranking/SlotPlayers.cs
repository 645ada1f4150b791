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
    public int PlayerRank { get; private set; } = 1;

    public TournamentPlayer? PlayerRow => Rows.Find(one => one.IsMe);

    /// <summary>The player has nobody to compete with.</summary>
    public bool IsPlayerAlone => Rows.Count < 2;

    /// <summary>The player's row when the list was complete last.</summary>
    private TournamentPlayer? lastPlayerRow;

    // ---- The rows come ----

    /// <summary>Adds a player, or replaces their row.</summary>
    public void AddOrUpdate(TournamentPlayer row)
    {
        var index = Rows.FindIndex(one => one.PlayerId == row.PlayerId);
        if (index < 0)
            Rows.Add(row);
        else
            Rows[index] = row;
    }

    public void Sort() => Rows = Standings.Sort(Rows);

    /// <summary>The cloud is asked again. The rows that are known stay, but the rank is open.</summary>
    public void AwaitNewList() => (PlayerRank, IsComplete) = (1, false);

    /// <summary>The last row has come.</summary>
    public void Complete()
    {
        RemoveOldPlayerRow();
        IsComplete = true;
        Sort();
    }

    /// <summary>
    /// A login may have given the player another id, and with it another row. The old one is no rival of theirs.
    /// </summary>
    private void RemoveOldPlayerRow()
    {
        // IsMe compares with the player's present id. It was true when the row was kept.
        if (lastPlayerRow is { IsMe: false } former)
            Rows.RemoveAll(one => one.PlayerId == former.PlayerId);
        lastPlayerRow = PlayerRow;
    }

    // ---- The player's rank ----

    /// <summary>0 if the list does not have the player.</summary>
    private int RankInList => Standings.FindPlayerRank(Rows);

    /// <summary>While the tournament runs, a player whom the list does not have keeps their rank.</summary>
    public void UpdatePlayerRank()
    {
        if (RankInList is > 0 and var rank)
            PlayerRank = rank;
    }

    /// <summary>
    /// Finds the rank that decides about the prize. Now a player whom the list does not have comes behind all others.
    /// </summary>
    public void FixFinalRank()
    {
        var behindAllOthers = Rows.Count + 1;
        if (IsPlayerAlone)
            PlayerRank = 1;
        else
            PlayerRank = RankInList is > 0 and var rank ? rank : behindAllOthers;
    }
}
