using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The points that the player wins in a ranked tournament, and their rank among the others. The cloud sends the list of
/// players row by row, and <see cref="SlotPlayers"/> holds it. The points themselves are in <see cref="PlayerPlace"/>,
/// which also stores them.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private SlotPlayers players = new();

    public event Action? ListFetched;

    public event Action? StandingChanged;

    public event Action<int>? LevelScoreChanged;

    public int PlayerRank => players.PlayerRank;

    public List<TournamentPlayer> Players => players.Rows;

    public bool HasList => players.IsComplete;

    // ---- The player wins points ----

    public void AddScore(int score)
    {
        if (!CountsPoints)
            return;
        if (!IsRunning)
        {
            // The cloud has not answered since the game was started.
            PlayerPlace.AddPendingScore(score);
            return;
        }

        PlayerPlace.SetScore(PlayerScore + score);
        ShowScoreInList();
        SendScore();
    }

    private void ShowScoreInList()
    {
        if (players.PlayerRow is not { } row)
            return;
        players.AddOrUpdate(row with { Score = PlayerScore });
        if (SortsImmediately)
            players.Sort();
        UpdatePlayerRank();
    }

    /// <summary>Points that the player wins change their rank at once. If not, the next list does.</summary>
    protected virtual bool SortsImmediately => true;

    private void SendScore()
    {
        if (Internet.IsReachable)
            Cloud.SendScore(TournamentId, PlayerScore);
    }

    protected void RaiseLevelScoreChanged(int score) => Listeners.Call(LevelScoreChanged, score);

    private void UpdatePlayerRank()
    {
        players.UpdatePlayerRank();
        Listeners.Call(StandingChanged);
    }

    // ---- The list comes ----

    public void FetchPlayers()
    {
        if (TournamentId != 0 && Internet.IsReachable)
            Cloud.RequestPlayers(PlayerPlace.Place);
    }

    public void AddRow(TournamentPlayer row)
    {
        // A list may have been asked for before the player got this place.
        if (row.SlotNumber != SlotNumber)
            return;
        var readable = row with { Name = Standings.Readable(row.Name) };
        players.AddOrUpdate(row.IsMe ? AgreeOnScore(readable) : readable);
    }

    /// <summary>
    /// The cloud and this device may know different scores of the player. The higher one is newer: either another
    /// device has won more, or the cloud has missed what this one has sent, and is told again.
    /// </summary>
    /// <param name="rowInCloud">The player's row as the others see it.</param>
    private TournamentPlayer AgreeOnScore(TournamentPlayer rowInCloud)
    {
        if (rowInCloud.Score > PlayerScore)
            PlayerPlace.SetScore(rowInCloud.Score);
        else if (Cloud.IsOutdated(rowInCloud, PlayerScore))
            SendScore();
        return rowInCloud with { Name = PlayerName.ForOthers, Score = PlayerScore };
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
            UpdatePlayerRank();
        OnListFetched();
        Listeners.Call(ListFetched);
    }

    protected virtual void OnListFetched() { }
}
