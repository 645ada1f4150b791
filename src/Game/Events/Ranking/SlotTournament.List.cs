using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The points that the player wins in a ranked tournament, and their rank among the others. The cloud sends the list of
/// players row by row, and <see cref="SlotPlayers"/> holds it. The points themselves are in <see cref="OwnPlace"/>,
/// which also stores them.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private SlotPlayers players = new();

    public event Action? ListFetched;

    public event Action? RankChanged;

    public event Action<int>? LevelScoreChanged;

    public int OwnRank => players.OwnRank;

    public List<TournamentPlayer> Players => players.Rows;

    public bool HasList => players.IsComplete;

    // ---- The player wins points ----

    public void AddScore(int score)
    {
        if (!CountsPoints)
            return;
        if (!IsRunning)
        {
            // The game has just been started, and the cloud's answer is on its way.
            OwnPlace.AddEarlyScore(score);
            return;
        }

        OwnPlace.SetScore(OwnScore + score);
        ShowScoreInList();
        SendScore();
    }

    private void ShowScoreInList()
    {
        if (players.OwnRow is not { } row)
            return;
        players.Put(row with { Score = OwnScore });
        if (RanksAtOnce)
            players.Sort();
        UpdateOwnRank();
    }

    /// <summary>Points that the player wins change their rank at once. If not, the next list does.</summary>
    protected virtual bool RanksAtOnce => true;

    private void SendScore()
    {
        if (Internet.IsReachable)
            Cloud.SendScore(TournamentId, OwnScore);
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
        if (TournamentId != 0 && Internet.IsReachable)
            Cloud.AskForPlayers(OwnPlace.Place);
    }

    public void AddRow(TournamentPlayer row)
    {
        if (row.SlotNumber != SlotNumber)
            return;
        var readable = row with { Name = Standings.Readable(row.Name) };
        players.Put(row.IsMe ? AgreeOnScore(readable) : readable);
    }

    /// <summary>
    /// The cloud and this device may know different scores of the player. The higher one is newer: either another
    /// device has won more, or the cloud has missed what this one has sent, and is told again.
    /// </summary>
    /// <param name="rowInCloud">The player's row as the others see it.</param>
    private TournamentPlayer AgreeOnScore(TournamentPlayer rowInCloud)
    {
        if (rowInCloud.Score > OwnScore)
            OwnPlace.SetScore(rowInCloud.Score);
        else if (Cloud.IsOutdated(rowInCloud, OwnScore))
            SendScore();
        return rowInCloud with { Name = PlayerName.ForOthers, Score = OwnScore };
    }

    /// <summary>
    /// The last row has come. After the end of the tournament, the list decides what the player has won.
    /// </summary>
    public void FinishList()
    {
        players.Complete();
        if (IsOver)
            DecideResult();
        else
            UpdateOwnRank();
        OnListFetched();
        Listeners.Call(ListFetched);
    }

    protected virtual void OnListFetched() { }
}
