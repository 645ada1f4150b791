using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the player's points in a ranked tournament, and fetches the list of those who compete with them.
/// <see cref="SlotPlayers"/> holds the list, and finds the player's rank.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private SlotPlayers players = new(rank: 1);

    public int OwnRank => players.OwnRank;

    public List<TournamentPlayer> Players => players.Rows;

    public bool HasList => players.IsComplete;

    // ---- Points ----

    public void AddScore(int score)
    {
        if (!CountsPoints)
            return;
        if (!IsRunning)
        {
            Own.AddEarlyScore(score);
            return;
        }

        Own.SetScore(OwnScore + score);
        if (players.OwnRow is { } row)
        {
            players.Put(row with { Score = OwnScore });
            if (RanksAtOnce)
                players.Sort();
            UpdateOwnRank();
        }

        ReportScore();
    }

    private void ReportScore()
    {
        if (Internet.IsReachable)
            SendScore();
    }

    protected void TellLevelScore(int score) => Listeners.Call(LevelScoreChanged, score);

    private void UpdateOwnRank()
    {
        players.UpdateOwnRank();
        Listeners.Call(RankChanged);
    }

    // ---- The list comes ----

    public void FetchPlayers()
    {
        if (Internet.IsReachable)
            AskForList();
    }

    public void AddRow(TournamentPlayer row)
    {
        if (row.SlotNumber != SlotNumber)
            return;
        row = row with { Name = Standings.Readable(row.Name) };
        if (row.IsMe && players.OwnRow is not null)
        {
            AdjustScores(row);
            row = row with { Name = PlayerName.OrShortId, Score = OwnScore };
        }

        players.Put(row);
    }

    /// <summary>
    /// The cloud and this device may know different scores of the player. The higher one is newer: either another
    /// device has won more, or the cloud, whose score the others see, has to be told once more.
    /// </summary>
    private void AdjustScores(TournamentPlayer rowOfCloud)
    {
        if (rowOfCloud.Score > OwnScore)
            Own.SetScore(rowOfCloud.Score);
        else if (IsOutdated(rowOfCloud))
            ReportScore();
    }

    /// <summary>The last row has come. After the tournament's end the list decides who has won a prize.</summary>
    public void FinishList()
    {
        players.Complete();
        if (IsOver)
            DecideResult();
        else if (Players.Count > 0)
            UpdateOwnRank();
        ReportListFetched();
    }

    protected virtual void ReportListFetched() => Listeners.Call(ListFetched);

    // ---- What some kinds do differently ----

    /// <summary>Points that the player wins change their place at once. If not, the next list does.</summary>
    protected virtual bool RanksAtOnce => true;

    /// <summary>The player's row lacks what <see cref="SendScore"/> tells.</summary>
    protected virtual bool IsOutdated(TournamentPlayer row) => row.Score < OwnScore;
}
