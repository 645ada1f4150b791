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

    /// <summary>1 once the cloud knows that the player has taken the prize.</summary>
    private int claimStatus;

    private StoredPlace Stored => field ??= new StoredPlace(Prefix);

    public int TournamentId { get; private set; }

    /// <summary>
    /// The tournament in which the player has a place. It is known as soon as the game starts, before the cloud has
    /// answered; 0 without one.
    /// </summary>
    internal int StoredId => Stored.TournamentId;

    public int SlotNumber { get; private set; }

    public string TournamentStartTime { get; private set; } = "";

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

    public void NotePlace(int id, int score)
    {
        if (id == StoredId)
            score = Math.Max(score, Stored.Score);
        Stored.TournamentId = id;
        Stored.Score = score;
    }

    public void SetPlace(int id, int slot, string start, string end, int score, int claimed, string? claimedBy)
    {
        var hasOtherDeviceClaimed = claimedBy is not null && claimedBy != CoinLedger.Current.CountChanges().Device;
        // What was asked for here must not be paid as well.
        if (hasOtherDeviceClaimed)
            Claim.TryDelete(id);

        // Points that had not arrived when the game was closed count as well, and on top those won since, of which no
        // device has told.
        var ownScore = id == StoredId ? Math.Max(score, Stored.Score) + Stored.EarlyScore : score;
        Stored.DeleteEarlyScore();
        SetEnd(end);
        (TournamentId, SlotNumber, TournamentStartTime, OwnScore, claimStatus) = (id, slot, start, ownScore, claimed);
        Stored.Store(id, slot, start, end, ownScore);

        var isCloudBehind = ownScore > score;
        if (isCloudBehind && claimed == 0 && hasAskedForPlace)
            ReportScore();
    }

    public virtual void SetEnd(string end) => EndClock.MoveEnd(DateText.Read(end) - Clock.Utc);

    /// <summary>
    /// For the developer panel and tests: the tournament runs with these points, without a place in the cloud.
    /// </summary>
    internal void RunSample(int score) => (phase, OwnScore) = (Phase.Running, score);
}
