using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's points in a ranked tournament, and the list of those who share the slot. Both change the player's
/// place.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>
    /// Settings key: points that were won before the cloud could be asked about the place. The row gets them when it
    /// comes.
    /// </summary>
    private const string UnsentKey = "TournamentUntoldScore";

    public int OwnScore { get; private set; }

    public int OwnRank { get; private set; } = 1;

    public List<TournamentPlayer> Players { get; private set; } = [];

    public bool HasList { get; private set; }

    private TournamentPlayer? OwnRow => Players.Find(one => one.IsMe);

    /// <summary>
    /// The player's row in the list before. A login gives the player another id, and with it another row.
    /// </summary>
    private TournamentPlayer? ownBefore;

    // ---- Points ----

    public void AddScore(int score)
    {
        if (!Counts)
            return;
        if (!IsRunning)
        {
            Settings.SetInt(Key(UnsentKey), Settings.GetInt(Key(UnsentKey)) + score);
            return;
        }

        OwnScore += score;
        Settings.SetInt(Key(ScoreKey), OwnScore);
        if (OwnRow is { } row)
        {
            SetOwnRow(row with { Score = OwnScore });
            UpdateOwnRank();
        }

        ReportScore();
    }

    public void ReportScore()
    {
        if (Internet.IsReachable)
            SendScore();
    }

    protected static void TellLevelScore(int score) => Listeners.Call(OnLevelScoreChanged, score);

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
        var place = Players.FindIndex(one => one.PlayerId == row.PlayerId);
        if (place < 0)
            Players.Add(row);
        else if (row.IsMe)
            TakeOwnRow(row);
        else
            Players[place] = row;
    }

    /// <summary>
    /// Another device may have won more. If not, what this one has counted is newer; and as the others see the cloud's
    /// row, it is sent again.
    /// </summary>
    private void TakeOwnRow(TournamentPlayer row)
    {
        if (row.Score > OwnScore)
            Settings.SetInt(Key(ScoreKey), OwnScore = row.Score);
        else if (IsOutdated(row))
            ReportScore();
        SetOwnRow(row with { Name = OwnName, Score = OwnScore });
    }

    public void FinishList()
    {
        if (ownBefore is { IsMe: false } former)
            Players.RemoveAll(one => one.PlayerId == former.PlayerId);
        ownBefore = OwnRow;
        HasList = true;
        Players = Standings.Sort(Players);
        OnListSorted();
        ReportListFetched();
    }

    public virtual void ReportListFetched() => Listeners.Call(OnListFetched);

    // ---- The player's row and place ----

    private void PutOwnRow()
    {
        SetOwnRow(new TournamentPlayer(UserProfile.PlayerId, OwnName, OwnScore, SlotNumber));
        Players = Standings.Sort(Players);
    }

    private void SetOwnRow(TournamentPlayer row)
    {
        var place = Players.FindIndex(one => one.IsMe);
        if (place < 0)
            Players.Add(row);
        else
            Players[place] = row;
    }

    public void UpdateOwnRank()
    {
        if (Players.Count == 0)
            return;
        if (RanksAtOnce)
            Players = Standings.Sort(Players);
        if (Standings.OfPlayer(Players) is > 0 and var rank)
            OwnRank = rank;
        Listeners.Call(OnRankChanged);
        Listeners.Call(OnScoreChanged);
    }
}
