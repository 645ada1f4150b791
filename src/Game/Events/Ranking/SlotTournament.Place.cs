using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a ranked tournament: getting it, storing it, and going on with it after a start of the game.
/// </summary>
public abstract partial class SlotTournament<T>
{
    /// <summary>Seconds after which a request for a place counts as lost.</summary>
    private const double LongestAnswer = 30;

    private const string IdKey = "TournamentId",
        SlotKey = "TournamentSlotId",
        StartKey = "TournamentStartTime",
        ClaimStatusKey = "claimStatus",
        ScoreKey = "TournamentTotalScore",
        EndKey = "TournamentEndTime";

    /// <summary>
    /// The time on <see cref="Stage.RealTime"/> until which no other request for a place is sent; 0 if none is on its
    /// way.
    /// </summary>
    private double answerDue;

    /// <summary>1 once the cloud knows that the player has taken the prize.</summary>
    private int claimStatus;

    /// <summary>
    /// This session has asked for the player's place. One that is found before that is only announced: the cloud is
    /// asked for it in a moment.
    /// </summary>
    private bool hasAskedForPlace;

    public int TournamentId { get; private set; }

    /// <summary>
    /// The tournament in which the player has a place. It is known as soon as the game starts, before the cloud has
    /// answered; 0 without one.
    /// </summary>
    internal int StoredId
    {
        get => Settings.GetInt(Key(IdKey));
        private set => Settings.SetInt(Key(IdKey), value);
    }

    public int SlotNumber { get; private set; }

    public string TournamentStartTime { get; private set; } = "";

    public bool IsRunning { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>
    /// What the player wins now brings points: the tournament runs, or it will turn out to once the cloud can be asked.
    /// </summary>
    public bool Counts =>
        IsRunning || (StoredId != 0 && !IsOver && DateText.Read(Settings.GetText(Key(EndKey))) > Clock.Utc);

    /// <summary>
    /// Whether the tournament runs, where the player stands or how it has ended, only the cloud can tell.
    /// </summary>
    internal bool AwaitsCloud => TournamentId != 0 && !(IsRunning ? HasList : isResultKnown);

    /// <summary>The setting that is 1 once the player wants no more warnings before a level is given up.</summary>
    internal string SilentKey => Key("TournamentShowRescue");

    protected string Key(string name) => Prefix + name;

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

    // ---- Asking for it ----

    public void JoinOrResume()
    {
        if (IsRunning)
        {
            // Another device may have won points meanwhile, and the makers may have changed the end.
            AskForPlace(_ => FetchPlayers());
            return;
        }

        var isAnswerDue = Stage.Current.RealTime < answerDue;
        if (isAnswerDue || (StoredId == 0 && WaitsForNewLevels))
            return;
        if (OwnName.Length == 0)
            return;
        hasAskedForPlace = true;
        OnAskingForPlace();
        ReadStoredPlace();
        if (HasNotBegun)
        {
            PutAside();
            return;
        }

        answerDue = Stage.Current.RealTime + LongestAnswer;
        var isNew = TournamentId == 0;
        AskForPlace(status => OnPlace(status, isNew));
    }

    /// <summary>
    /// Whoever has won the last level can win no points. A tournament that has begun goes on all the same.
    /// </summary>
    protected virtual bool WaitsForNewLevels =>
        UserProfile.LastUnlockedLevel > UserProfile.TotalLevels
        && UserProfile.LastUnlockedLevel >= PublishedLevels.Count;

    /// <summary>The player's name in the list. Without one they are known by their short id.</summary>
    public static string OwnName
    {
        get
        {
            var name = UserProfile.Instance.GetUserName(false);
            var isOwn =
                name is { Length: > 0 }
                && name != UserProfile.GuestName
                && name != LocaleManager.Instance.GetText("txtYou");
            return isOwn ? name : UserProfile.Instance.GetOwnShortId();
        }
    }

    private void ReadStoredPlace()
    {
        (OwnRank, HasList) = (1, false);
        TournamentId = StoredId;
        SlotNumber = Settings.GetInt(Key(SlotKey));
        TournamentStartTime = Settings.GetText(Key(StartKey));
        claimStatus = Settings.GetInt(Key(ClaimStatusKey));
        OwnScore = Settings.GetInt(Key(ScoreKey));
    }

    private void OnPlace(CloudGateway.RequestStatus status, bool isNew)
    {
        answerDue = 0;
        if (IsRunning)
            return;
        if (status != CloudGateway.RequestStatus.Success)
            OnPlaceRefused();
        else if (claimStatus != 0 || IsSettled)
            SettleTakenPrize();
        else if (HasNotBegun)
            PutAside();
        else
        {
            OnPlaceTaken();
            if (EndClock.RemainingTime > 0)
                Begin(isNew);
            else
                IsOver = !isNew;
            PutOwnRow();
            FetchPlayers();
        }
    }

    private void Begin(bool isNew)
    {
        IsRunning = true;
        if (isNew)
            ShouldShowStartScreen = true;
        EndClock.StartTimer();
        OnBegun(isNew);
        Listeners.Call(OnRunningChanged, true);
    }

    // ---- Storing it ----

    /// <summary>The player's stored place counts no more.</summary>
    internal void ForgetPlace() => StoredId = 0;

    public void NotePlace(int id, int score)
    {
        if (id == StoredId)
            score = Math.Max(score, Settings.GetInt(Key(ScoreKey)));
        StoredId = id;
        Settings.SetInt(Key(ScoreKey), score);
    }

    public void SetPlace(int id, int slot, string start, string end, int score, int claimed, string? claimedBy)
    {
        var hasOtherDeviceClaimed = claimedBy is not null && claimedBy != CoinLedger.Current.Seal().Device;
        if (hasOtherDeviceClaimed)
            DeleteNotedClaim(id);
        var scoreOfRow = score;
        // Points that had not arrived when the game was closed count as well, and on top those won since, of which no
        // device has told.
        if (id == StoredId)
            score = Math.Max(score, Settings.GetInt(Key(ScoreKey))) + Settings.GetInt(Key(UnsentKey));
        Settings.Delete(Key(UnsentKey));
        SetEnd(end);
        (TournamentId, SlotNumber, TournamentStartTime, OwnScore, claimStatus) = (id, slot, start, score, claimed);
        StoredId = id;
        Settings.SetInt(Key(SlotKey), slot);
        Settings.SetText(Key(StartKey), start);
        Settings.SetText(Key(EndKey), end);
        Settings.SetInt(Key(ScoreKey), score);
        var isRowBehind = score > scoreOfRow;
        if (isRowBehind && claimed == 0 && hasAskedForPlace)
            ReportScore();
    }

    public virtual void SetEnd(string end) => EndClock.MoveEnd(DateText.Read(end) - Clock.Utc);

    /// <summary>
    /// For the developer panel and tests: the tournament runs with these points, without a place in the cloud.
    /// </summary>
    internal void RunSample(int score) => (IsRunning, OwnScore) = (true, score);
}
