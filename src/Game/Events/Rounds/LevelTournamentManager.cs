using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament over five or ten levels of its own. It is announced, entered on the map, played and paid; then the same levels
/// return up to three times in a harder form, each after a wait.
/// </summary>
public sealed partial class LevelTournamentManager : Singleton<LevelTournamentManager>
{
    /// <summary>Settings keys: until when it runs. The first one stays as long as it can be played again.</summary>
    internal const string EndKey = "LevelTournamentEndTime", StatusKey = "LevelTournamentStatus";

    private const string DetailsKey = "LevelTournamentDetails", RewardsKey = "LevelTournamentRewardsDetails",
        TrustedEndKey = "LevelEventCompleteUnbiased", PopupKey = "LevelTournamentPopup", IdKey = "LevelTournamentId";

    /// <summary>Settings keys: the player has looked at its map.</summary>
    internal static readonly string[] BadgeKeys = ["badge_level_5", "badge_level_10"];

    /// <summary>The level that the player has reached.</summary>
    public int CurrentLevelProgress = 1;

    public LevelTournament CurrentTournamentDetails = new();

    public bool IsTournamentActivated;

    /// <summary>Tier and set of its levels; they are in the names of their files.</summary>
    public int currentSlotId = 1, currentPartId = 1;

    /// <summary>One has begun or goes on (true), or its time is over.</summary>
    public static event Action<TournamentTypes, bool>? OnTournamentStartEvent;

    public void InvokeTournamentStartEvent(TournamentTypes type) => Listeners.Call(OnTournamentStartEvent, type, true);

    public void InvokeTournamentCloseEvent(TournamentTypes type) => Listeners.Call(OnTournamentStartEvent, type, false);

    private static TournamentManager Events => TournamentManager.Instance;

    private static bool IsOpen => UserProfile.LastUnlokedLevel > FirebaseController.Instance.remoteConfig.level_tournament_min_level;

    // ---- What is stored ----

    /// <summary>The number of its row.</summary>
    internal static string StoredId
    {
        get => Settings.GetText(IdKey, "0");
        set => Settings.SetText(IdKey, value);
    }

    /// <summary>The player has seen that it runs.</summary>
    internal static bool IsTold => Settings.Has(PopupKey);

    internal static void NoteTold() => Settings.SetInt(PopupKey, 1);

    /// <summary>Deletes its details, the player's progress, and the points kept for other tournaments.</summary>
    internal static void DeleteStored()
    {
        Settings.Delete(DetailsKey, StatusKey, RewardsKey, TournamentManager.OrderKey);
        Settings.Delete(BadgeKeys);
        DeleteProgress();
    }

    // ---- A new one ----

    /// <summary>A tournament runs, and the player may join it.</summary>
    public void StartLevelTournament(LevelTournamentDetails row)
    {
        if (!IsOpen) return;
        UserProfile.instance.DeleteAllProgress_Tournament();
        Forget();
        if (KindOf(row.EventType) is not { } kind)
        {
            Log.Warn($"Tournament {row.Id} is of the kind \"{row.EventType}\"");
            return;
        }

        var slot = Events.GetNewLevelSlotId(kind);
        var left = DateText.Read(row.EndDate) - IpAddressManager.GetCurrentServerTime();
        if (left < DataBaseManager.ShortestEvent) return;
        Events.isRepeatMode = Events.RepeatModeCount > 0;
        Begin(new LevelTournament(kind, LevelsOf(kind), slot, row.StartDate, RewardRow.Read(row.Rewards), row.EndDate), row.Rewards, left, row.Id);
        Settings.SetText(ReportedKey(kind), row.EndDate);
        ReportStart();
    }

    private static int LevelsOf(TournamentTypes kind) => kind == TournamentTypes.Level_5 ? 5 : 10;

    private static TournamentTypes? KindOf(string text)
    {
        if (text == "Random") return Chance.Range(0, 2) == 0 ? TournamentTypes.Level_5 : TournamentTypes.Level_10;
        return Enum.TryParse(text, out TournamentTypes kind) && TournamentManager.IsLevelKind(kind) ? kind : null;
    }

    /// <summary>Stores it and lets it run.</summary>
    /// <param name="eventId">Of its row; 0 when it is played again, which counts no new player.</param>
    private void Begin(LevelTournament tournament, string rewards, TimeSpan left, int eventId)
    {
        Settings.SetText(DetailsKey, tournament.Write());
        Settings.SetText(RewardsKey, rewards);
        Settings.SetText(StatusKey, tournament.endTime);
        Settings.SetText(EndKey, tournament.endTime);
        EventEnd.Store(TrustedEndKey, left);
        Run(tournament, left);
        IsTournamentActivated = true;
        DataBaseManager.instance.UpdateUserTournamentCount($"{tournament.tournamentType}_Tournament");
        DataBaseManager.instance.UpdateLevelTournamentUserCount(eventId);
        InvokeTournamentStartEvent(tournament.tournamentType);
    }

    private void Run(LevelTournament tournament, TimeSpan left)
    {
        CurrentTournamentDetails = tournament;
        if (tournament.levelSlot.Split('_') is [var slot, var part]) (currentSlotId, currentPartId) = (slot.TryParseInt(0), part.TryParseInt(0));
        Events.GetHardLevelDetails(tournament.levelSlot, tournament.tournamentType);
        Events.RunningTournamentName = tournament.tournamentType.ToString();
        Events.Activate(tournament.tournamentType);
        LevelTournamentTimer.Instance.RemainingTime = left.TotalSeconds;
        LevelTournamentTimer.Instance.StartTimer();
    }

    // ---- Going on after a new start of the game ----

    public void InitLevelTournament()
    {
        if (!IsOpen) return;
        Events.RepeatModeCount = Events.GetCurrentLTRepeatMode();
        if (WaitsForRepeat)
        {
            InitLevelTournament_Repeat();
            return;
        }

        if (Settings.GetText(StatusKey).Length == 0 || LevelTournament.Read(Settings.GetText(DetailsKey), Settings.GetText(RewardsKey)) is not { IsRunning: true } stored) return;
        var left = EventEnd.TimeLeft(TrustedEndKey, Settings.GetText(EndKey));
        if (left <= TimeSpan.Zero && !IsWon(stored))
        {
            CurrentTournamentDetails = stored;
            End();
            return;
        }

        Events.ReadOrder();
        Events.isRepeatMode = Events.RepeatModeCount > 0;
        Run(stored, left);
        IsTournamentActivated = true;
        if (Settings.GetText(ReportedKey(stored.tournamentType)) != stored.endTime) ReportStart();
        InvokeTournamentStartEvent(stored.tournamentType);
    }

    // ---- The end ----

    /// <summary>
    /// Takes the tournament away: what was stored of it, and its levels. Its kind stays active while it can be played again; without
    /// time left nothing stays.
    /// </summary>
    public void StopTournament()
    {
        HandOverPoints();
        Forget();
        UserProfile.instance.DeleteAllProgress_Tournament();
        if (LevelTournamentTimer.Instance.RemainingTime <= 0) EndLevelTournamentEvent();
    }

    private void Forget()
    {
        (CurrentTournamentDetails, CurrentLevelProgress, IsTournamentActivated) = (new LevelTournament(), 0, false);
        (Events.IsTournamentLevelRunning, Events.RunningTournamentName) = (false, "");
    }

    /// <summary>It will not be played again.</summary>
    public void EndLevelTournamentEvent()
    {
        // Whoever has won it is done with it while its row runs on, also if the clock is set back.
        if (IsRewardOwed || Events.GetCurrentLTRepeatMode() > 0) Settings.SetInt(DataBaseManager.FinishedRounds, StoredId.TryParseInt(0));
        LevelTournamentTimer_Repeat.Instance.StopTimer();
        UserProfile.instance.EndRepeatTournamentEvent();
        DataBaseManager.instance.LookForNextEvents();
    }

    /// <summary>Takes it away whatever time is left, and does not let it return.</summary>
    public void End()
    {
        LevelTournamentTimer.Instance.StopTimer();
        StopTournament();
    }

    /// <summary>The time is over. What has been won to the end is still paid; who is in a level may finish it.</summary>
    internal void OnTimeOver()
    {
        EpisodeScreenManager.ForgetEntries(static one => IsAnnouncement(one.name));
        if (Events.isLevelTournamentRunning()) InvokeTournamentCloseEvent(Events.GetCurrentLevelTournament());
        if (IsRewardOwed) return;
        if (Events.IsTournamentLevelRunning)
        {
            StartRoutine(CloseOnMap());
            return;
        }

        var stack = StackManager.instance;
        if (stack != null && IsAnnouncement(stack.PeekScreenName())) stack.OnBackButtonPressed(true);
        StopTournament();
    }

    private static bool IsAnnouncement(string window) => window is "LevelTournament_5_Start" or "LevelTournament_10_Start";

    /// <summary>After a level the map tells it by itself.</summary>
    private static IEnumerator<Wait> CloseOnMap()
    {
        while (Events.IsTournamentLevelRunning && (GamePlayUI.instance == null || !GamePlayUI.instance.isGamePlay))
        {
            if (StackManager.instance.PeekScreenName() == ScreenNames.EpisodeScreen)
            {
                StackManager.instance.SpawnUIScreen("LevelTournament_Closed");
                yield break;
            }

            yield return Wait.Frame;
        }
    }

    // ---- What happens in the world behind the game ----

    protected override void OnEnable() => EventSection.EndChanged += OnEndChanged;

    protected override void OnDisable() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table != DataBaseManager.RoundsTable || !Events.isLevelTournamentRunning()) return;
        var left = end - IpAddressManager.GetCurrentServerTime();
        EventEnd.Store(TrustedEndKey, left);
        LevelTournamentTimer.Instance.RemainingTime = left.TotalSeconds;
        LevelTournamentTimer.Instance.StartTimer();
    }

    // ---- Reports ----

    /// <summary>The end of the tournament whose start was reported last.</summary>
    private static string ReportedKey(TournamentTypes kind) => $"LevelEvent_Endtime_{kind}";

    private static string ReportedAgainKey(TournamentTypes kind) => ReportedKey(kind) + "_Repeat";

    private void ReportStart()
    {
        if (CurrentTournamentDetails.tournamentType == TournamentTypes.Level_5) Analytics.Instance.Level_5_Event_Start(currentPartId, currentSlotId);
        else Analytics.Instance.Level_10_Event_Start(currentPartId, currentSlotId);
    }
}
