using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the tournaments whose players are ranked in slots. What is stored is the player's place; the cloud's row of it decides,
/// each time it is taken up again, whether the tournament runs, has ended, or is settled.
/// </summary>
public abstract partial class SlotTournament<T> : Singleton<T>, ISlotTournament where T : Component, new()
{
    /// <summary>Seconds after which a request for a place counts as lost.</summary>
    private const double LongestAnswer = 30;

    private const string IdKey = "TournamentId", SlotKey = "TournamentSlotId", StartKey = "TournamentStartTime", ClaimStatusKey = "claimStatus",
        ScoreKey = "TournamentTotalScore", EndKey = "TournamentEndTime", UnsentKey = "TournamentUntoldScore", AsideKey = "TournamentsAhead";

    private static readonly string[] PointKeys = [ScoreKey, UnsentKey];

    /// <summary>A clock that is put right by less does no harm.</summary>
    private static readonly TimeSpan ClockSlack = TimeSpan.FromHours(1);

    private double answerDue;

    /// <summary>The player has a place, and its time runs.</summary>
    public static event Action<bool>? OnRunningChanged;

    public static event Action? OnListFetched, OnRankChanged, OnScoreChanged;

    public static event Action<int>? OnLevelScoreChanged;

    event Action? ISlotTournament.ListFetched
    {
        add => OnListFetched += value;
        remove => OnListFetched -= value;
    }

    event Action? ISlotTournament.RankChanged
    {
        add => OnRankChanged += value;
        remove => OnRankChanged -= value;
    }

    event Action<int>? ISlotTournament.LevelScoreChanged
    {
        add => OnLevelScoreChanged += value;
        remove => OnLevelScoreChanged -= value;
    }

    public int TournamentId { get; private set; }

    /// <summary>Of the place that the player has, also before the cloud has answered; 0 without one.</summary>
    internal int StoredId
    {
        get => Settings.GetInt(Key(IdKey));
        private set => Settings.SetInt(Key(IdKey), value);
    }

    /// <summary>The setting that is 1 once the player wants no more warnings before a level is given up.</summary>
    internal string SilentKey => Key("TournamentShowRescue");

    public int SlotNumber { get; private set; }

    /// <summary>1 once the cloud knows that the player has taken the prize.</summary>
    private int claimStatus;

    public string TournamentStartTime { get; private set; } = "";

    public int OwnScore { get; private set; }

    public int OwnRank { get; private set; } = 1;

    /// <summary>This session has asked for the player's place. A place that is found before is only announced, and taken anew in a moment.</summary>
    private bool hasAskedForPlace;

    public List<TournamentPlayer> Players { get; private set; } = [];

    public bool HasList { get; private set; }

    public bool IsRunning { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>What the player wins now counts: it runs, or it will have run once the cloud can be asked about the player's place.</summary>
    public bool Counts => IsRunning || (StoredId != 0 && !IsOver && DateText.Read(Settings.GetText(Key(EndKey))) > Clock.Utc);

    public bool ShouldShowStartScreen { get; private set; }

    public void AnnounceStart() => ShouldShowStartScreen = true;

    public void NoteStartTold() => ShouldShowStartScreen = false;

    /// <summary>How it has ended, while the map still has to tell it.</summary>
    private bool? hasWon;

    public bool ShouldShowRewardScreen => hasWon == true;

    public bool ShouldShowCloseScreen => hasWon == false;

    public void HoldResult() => hasWon = null;

    public abstract ISlotClock EndClock { get; }

    // ---- What the kinds do differently ----

    public abstract TournamentWindows Windows { get; }

    /// <summary>Before the names of its settings.</summary>
    protected abstract string Prefix { get; }

    /// <summary>The table of the events of this kind.</summary>
    protected abstract string EventTable { get; }

    /// <summary>The place of a player who takes no part.</summary>
    protected virtual int RankOutside => 1;

    /// <summary>Points that the player wins change the place at once; otherwise the next list does.</summary>
    protected virtual bool RanksAtOnce => true;

    /// <summary>The player has seen its end here, perhaps while their row was on its way.</summary>
    protected virtual bool IsSettled => false;

    /// <summary>A new place if the tournament's id is 0. The row is handed to <see cref="SetPlace"/> before the answer.</summary>
    protected abstract void AskForPlace(Action<CloudGateway.RequestStatus> answer);

    protected abstract void AskForList();

    protected abstract void SendScore();

    /// <summary>The player's row lacks what <see cref="SendScore"/> tells.</summary>
    protected virtual bool IsOutdated(TournamentPlayer row) => row.Score < OwnScore;

    protected abstract void SendClaim(Action<CloudGateway.RequestStatus> answer);

    protected virtual void OnAsking()
    {
    }

    /// <summary>No place could be had.</summary>
    protected virtual void OnRefused()
    {
    }

    /// <summary>The player has one, new or old, whether or not its time is over.</summary>
    protected virtual void OnPlaceTaken()
    {
    }

    protected virtual void OnBegun(bool isNew)
    {
    }

    // ---- Getting in, and going on ----

    protected string Key(string name) => Prefix + name;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventSection.EndChanged += OnEndChanged;
    }

    protected override void OnDestroy() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table == EventTable && IsRunning) EndClock.MoveEnd(end - Clock.Utc);
    }

    public void JoinOrResume()
    {
        if (IsRunning)
        {
            // Another device may have won points meanwhile, and the makers may have changed the end.
            AskForPlace(_ => FetchPlayers());
            return;
        }

        if (Stage.Current.RealTime < answerDue || (StoredId == 0 && WaitsForNewLevels)) return;
        if (OwnName.Length == 0) return;
        hasAskedForPlace = true;
        OnAsking();
        (OwnRank, HasList) = (1, false);
        (TournamentId, SlotNumber, TournamentStartTime) = (StoredId, Settings.GetInt(Key(SlotKey)), Settings.GetText(Key(StartKey)));
        (claimStatus, OwnScore) = (Settings.GetInt(Key(ClaimStatusKey)), Settings.GetInt(Key(ScoreKey)));
        if (HasNotBegun)
        {
            PutAside();
            return;
        }

        answerDue = Stage.Current.RealTime + LongestAnswer;
        var isNew = TournamentId == 0;
        AskForPlace(status => OnPlace(status, isNew));
    }

    /// <summary>Whoever has won the last level can win no points. A tournament that has begun goes on all the same.</summary>
    protected virtual bool WaitsForNewLevels => UserProfile.LastUnlockedLevel > UserProfile.TotalLevels
        && UserProfile.LastUnlockedLevel >= AddedEpisodes.KnownLevels;

    /// <summary>Players without a name are known by their short id.</summary>
    public static string OwnName => UserProfile.Instance.GetUserName(false) is { Length: > 0 } name && name != UserProfile.GuestName && name != LocaleManager.Instance.GetText("txtYou")
        ? name
        : UserProfile.Instance.GetOwnShortId();

    /// <summary>The player's stored place counts no more.</summary>
    internal void ForgetPlace() => StoredId = 0;

    public void NotePlace(int id, int score)
    {
        if (id == StoredId) score = Math.Max(score, Settings.GetInt(Key(ScoreKey)));
        StoredId = id;
        Settings.SetInt(Key(ScoreKey), score);
    }

    /// <summary>Takes over the player's row.</summary>
    public void SetPlace(int id, int slot, string start, string end, int score, int claimed, string? claimedBy)
    {
        if (claimedBy is not null && claimedBy != CoinLedger.Current.Seal().Device) ForgetClaim(id);
        var told = score;
        // Points that had not arrived when the game was closed count as well, and on top those won since, of which no device has told.
        if (id == StoredId) score = Math.Max(score, Settings.GetInt(Key(ScoreKey))) + Settings.GetInt(Key(UnsentKey));
        Settings.Delete(Key(UnsentKey));
        SetEnd(end);
        (TournamentId, SlotNumber, TournamentStartTime, OwnScore, claimStatus) = (id, slot, start, score, claimed);
        StoredId = id;
        Settings.SetInt(Key(SlotKey), slot);
        Settings.SetText(Key(StartKey), start);
        Settings.SetText(Key(EndKey), end);
        Settings.SetInt(Key(ScoreKey), score);
        if (score > told && claimed == 0 && hasAskedForPlace) ReportScore();
    }

    public virtual void SetEnd(string end) => EndClock.MoveEnd(DateText.Read(end) - Clock.Utc);

    private void OnPlace(CloudGateway.RequestStatus status, bool isNew)
    {
        answerDue = 0;
        if (IsRunning) return;
        if (status != CloudGateway.RequestStatus.Success) OnRefused();
        else if (claimStatus != 0 || IsSettled) PayOrForget();
        else if (HasNotBegun) PutAside();
        else
        {
            OnPlaceTaken();
            if (EndClock.RemainingTime > 0) Begin(isNew);
            else IsOver = !isNew;
            PutOwnRow();
            FetchPlayers();
        }
    }

    private void Begin(bool isNew)
    {
        IsRunning = true;
        if (isNew) ShouldShowStartScreen = true;
        EndClock.StartTimer();
        OnBegun(isNew);
        Listeners.Call(OnRunningChanged, true);
    }

    /// <summary>The clock stands wrong, or did when the player joined.</summary>
    private bool HasNotBegun => IsAhead(TournamentStartTime);

    private static bool IsAhead(string start) => DateText.Read(start) > Clock.Utc + ClockSlack;

    /// <summary>The place, and a prize that may wait, are kept until their time comes. Meanwhile others can be had.</summary>
    private void PutAside()
    {
        // The cloud may not know them yet.
        foreach (var points in PointKeys) Settings.SetInt(Key(points) + TournamentId, Settings.GetInt(Key(points)));
        Settings.SetText(Key(AsideKey), string.Create(CultureInfo.InvariantCulture, $"{Settings.GetText(Key(AsideKey))}{TournamentId} {TournamentStartTime};"));
        ResetTournament();
    }

    /// <summary>One that was put aside counts again once its time has come.</summary>
    /// <returns>The tournament of the place that the player has now; 0 without one.</returns>
    internal int TakeUpPlace()
    {
        if (StoredId != 0 || TakeFromAside() is not (not 0 and var due)) return StoredId;
        foreach (var points in PointKeys)
        {
            Settings.SetInt(Key(points), Settings.GetInt(Key(points) + due));
            Settings.Delete(Key(points) + due);
        }

        return StoredId = due;
    }

    private int TakeFromAside()
    {
        var aside = Settings.GetText(Key(AsideKey));
        if (aside.Split(';', StringSplitOptions.RemoveEmptyEntries).FirstOrDefault(one => !IsAhead(one[(one.IndexOf(' ') + 1)..])) is not { } due) return 0;
        Settings.SetText(Key(AsideKey), aside.Replace(due + ";", "", StringComparison.Ordinal));
        return due.Split(' ')[0].ToIntOrDefault(0);
    }

    // ---- Points ----

    public void AddScore(int score)
    {
        if (!Counts) return;
        if (!IsRunning)
        {
            // The place that is taken up again brings them.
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
        if (Internet.IsReachable) SendScore();
    }

    /// <summary>For the developer panel and tests: it runs with these points, without a place in the cloud.</summary>
    internal void RunSample(int score) => (IsRunning, OwnScore) = (true, score);

    protected static void TellLevelScore(int score) => Listeners.Call(OnLevelScoreChanged, score);

    // ---- The list ----

    private TournamentPlayer? OwnRow => Players.Find(one => one.IsMe);

    private void PutOwnRow()
    {
        SetOwnRow(new TournamentPlayer(UserProfile.PlayerId, OwnName, OwnScore, SlotNumber));
        Players = Standings.Sort(Players);
    }

    /// <summary>In place of the one that the list has, if there is one.</summary>
    private void SetOwnRow(TournamentPlayer row)
    {
        var place = Players.FindIndex(one => one.IsMe);
        if (place < 0) Players.Add(row);
        else Players[place] = row;
    }

    public void FetchPlayers()
    {
        if (Internet.IsReachable) AskForList();
    }

    /// <summary>A row of the player's slot has come.</summary>
    public void AddRow(TournamentPlayer row)
    {
        if (row.SlotNumber != SlotNumber) return;
        row = row with { Name = Standings.Readable(row.Name) };
        var place = Players.FindIndex(one => one.PlayerId == row.PlayerId);
        if (place < 0) Players.Add(row);
        else if (row.IsMe) TakeOwnRow(row);
        else Players[place] = row;
    }

    /// <summary>Another device may have won more; otherwise what this one has counted is newer, and is told again, as the others see the cloud's row.</summary>
    private void TakeOwnRow(TournamentPlayer row)
    {
        if (row.Score > OwnScore) Settings.SetInt(Key(ScoreKey), OwnScore = row.Score);
        else if (IsOutdated(row)) ReportScore();
        SetOwnRow(row with { Name = OwnName, Score = OwnScore });
    }

    /// <summary>The player's row in the last list.</summary>
    private TournamentPlayer? ownBefore;

    /// <summary>The last row has come.</summary>
    public void FinishList()
    {
        // A login has given them another id since, and with it another row.
        if (ownBefore is { IsMe: false } former) Players.RemoveAll(one => one.PlayerId == former.PlayerId);
        ownBefore = OwnRow;
        HasList = true;
        Players = Standings.Sort(Players);
        OnListSorted();
        ReportListFetched();
    }

    /// <summary>The player's place as it stands.</summary>
    public void UpdateOwnRank()
    {
        if (Players.Count == 0) return;
        if (RanksAtOnce) Players = Standings.Sort(Players);
        if (Standings.OfPlayer(Players) is > 0 and var rank) OwnRank = rank;
        Listeners.Call(OnRankChanged);
        Listeners.Call(OnScoreChanged);
    }

    public virtual void ReportListFetched() => Listeners.Call(OnListFetched);
}
