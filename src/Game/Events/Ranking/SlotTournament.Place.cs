using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a ranked tournament: in which one it is, whether its time runs, and what is stored of it.
/// </summary>
public abstract partial class SlotTournament<T>
{
    private enum Phase
    {
        /// <summary>The player has no place, or the cloud has not answered yet.</summary>
        None,

        /// <summary>The player has a place, and the time runs.</summary>
        Running,

        /// <summary>The time is over. The prize may still wait.</summary>
        Over,
    }

    private Phase phase;

    private SlotPlace place = SlotPlace.None;

    private StoredPlace Stored => field ??= new StoredPlace(Prefix);

    public int TournamentId => place.TournamentId;

    /// <summary>
    /// The tournament in which the player has a place. It is known as soon as the game starts, before the cloud has
    /// answered; 0 without one.
    /// </summary>
    internal int StoredId => Stored.TournamentId;

    public int SlotNumber => place.SlotNumber;

    public string TournamentStartTime => place.StartTime;

    public bool IsRunning => phase == Phase.Running;

    public bool IsOver => phase == Phase.Over;

    /// <summary>
    /// What the player wins now brings points: the tournament runs, or it will turn out to once the cloud can be asked.
    /// </summary>
    public bool Counts
    {
        get
        {
            var mayStillRun = StoredId != 0 && Stored.End > Clock.Utc;
            return IsRunning || (!IsOver && mayStillRun);
        }
    }

    /// <summary>
    /// Whether the tournament runs, where the player stands or how it has ended, only the cloud can tell.
    /// </summary>
    internal bool AwaitsCloud
    {
        get
        {
            var isUpToDate = IsRunning ? HasList : result is Result.Won or Result.Lost;
            return TournamentId != 0 && !isUpToDate;
        }
    }

    /// <summary>The setting that is 1 once the player wants no more warnings before a level is given up.</summary>
    internal string SilentKey => Prefix + "TournamentShowRescue";

    protected override void OnCreate()
    {
        base.OnCreate();
        EventSection.EndChanged += OnEndChanged;
    }

    protected override void OnDestroy() => EventSection.EndChanged -= OnEndChanged;

    /// <summary>The developer panel has moved the end of an event.</summary>
    private void OnEndChanged(string table, DateTime end)
    {
        if (table == EventTable && IsRunning)
            EndClock.MoveEnd(end - Clock.Utc);
    }

    /// <summary>
    /// Whoever has won the last level can win no points. A tournament that has begun goes on all the same.
    /// </summary>
    protected virtual bool WaitsForNewLevels =>
        UserProfile.LastUnlockedLevel > UserProfile.TotalLevels
        && UserProfile.LastUnlockedLevel >= PublishedLevels.Count;

    // ---- Storing it ----

    /// <summary>The player's stored place counts no more.</summary>
    internal void ForgetPlace() => Stored.TournamentId = 0;

    public void ExpectPlace(int tournamentId, int score)
    {
        if (tournamentId == StoredId)
            score = Math.Max(score, Stored.Score);
        Stored.TournamentId = tournamentId;
        Stored.Score = score;
    }

    public void SetPlace(SlotPlaceRow row, string endTime)
    {
        var hasOtherDeviceClaimed =
            row.ClaimedBy is not null && row.ClaimedBy != CoinLedger.Current.CountChanges().Device;
        // This device may have asked for the prize, too. It must not be paid twice.
        if (hasOtherDeviceClaimed)
            Claim.TryDelete(row.TournamentNumber);

        SetEnd(endTime);
        place = new SlotPlace(row.TournamentNumber, row.Slot, row.StartTime, row.IsPrizeTaken);
        OwnScore = ScoreWithUnsentPoints(row);
        Stored.DeleteEarlyScore();
        Stored.Store(place, endTime, OwnScore);

        var isCloudBehind = OwnScore > row.Score;
        if (isCloudBehind && !row.IsPrizeTaken && hasAskedForPlace)
            ReportScore();
    }

    /// <summary>Adds points that this device has stored, and that have not reached the cloud.</summary>
    private int ScoreWithUnsentPoints(SlotPlaceRow row)
    {
        if (row.TournamentNumber != StoredId)
            return row.Score;
        // The game may have been closed before the last points were sent.
        var scoreAtLastClose = Math.Max(row.Score, Stored.Score);
        return scoreAtLastClose + Stored.EarlyScore;
    }

    protected virtual void SetEnd(string endTime) => EndClock.MoveEnd(DateText.Read(endTime) - Clock.Utc);

    /// <summary>
    /// For the developer panel and tests: the tournament runs with these points, without a place in the cloud.
    /// </summary>
    internal void RunSample(int score) => (phase, OwnScore) = (Phase.Running, score);
}
