using System.Globalization;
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

    public LevelTournament CurrentTournament { get; private set; } = new();

    /// <summary>Its levels can be played. While the player waits for harder ones, they can't.</summary>
    public bool IsTournamentActivated { get; private set; }

    /// <summary>The tier of its levels; it is in the names of their files.</summary>
    public int CurrentTier { get; private set; } = 1;

    /// <summary>The set of its levels within the tier; it is in the names of their files, too.</summary>
    public int CurrentSet { get; private set; } = 1;

    /// <summary>One has begun or goes on (true), or its time is over.</summary>
    public static event Action<TournamentType, bool>? OnRunningChanged;

    public void AnnounceStart(TournamentType type) => Listeners.Call(OnRunningChanged, type, true);

    public void AnnounceEnd(TournamentType type) => Listeners.Call(OnRunningChanged, type, false);

    private static TournamentManager Events => TournamentManager.Instance;

    private static bool IsUnlocked => UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.level_tournament_min_level;

    // ---- What is stored ----

    /// <summary>The number of its row.</summary>
    internal static string StoredId
    {
        get => Settings.GetText(IdKey, "0");
        private set => Settings.SetText(IdKey, value);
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
    public void StartLevelTournament(LevelTournamentRow row)
    {
        StoredId = row.Id.ToString(CultureInfo.InvariantCulture);
        if (!IsUnlocked) return;
        UserProfile.Instance.DeleteTournamentProgress();
        Forget();
        if (KindOf(row.EventType) is not { } kind)
        {
            Log.Warn($"Tournament {row.Id} is of the kind \"{row.EventType}\"");
            return;
        }

        var levels = Events.ChooseLevels(kind);
        var left = DateText.Read(row.EndDate) - CloudSession.GetUtcNow();
        if (left < CloudGateway.ShortestEvent) return;
        var tournament = new LevelTournament
        {
            TournamentType = kind,
            TotalLevels = LevelsOf(kind),
            LevelSetId = levels,
            StartTime = row.StartDate,
            EndTime = row.EndDate,
            Rewards = RewardStrip.Read(row.Rewards),
        };
        Begin(tournament, row.Rewards, left, row.Id);
        Settings.SetText(ReportedKey(kind), row.EndDate);
        ReportStart();
    }

    private static int LevelsOf(TournamentType kind) => kind == TournamentType.Level_5 ? 5 : 10;

    private static TournamentType? KindOf(string text)
    {
        if (text == "Random") return Chance.Range(0, 2) == 0 ? TournamentType.Level_5 : TournamentType.Level_10;
        return Enum.TryParse(text, out TournamentType kind) && TournamentManager.IsLevelKind(kind) ? kind : null;
    }

    /// <summary>Stores it and lets it run.</summary>
    /// <param name="eventId">Of its row; 0 when it is played again, which counts no new player.</param>
    private void Begin(LevelTournament tournament, string rewards, TimeSpan left, int eventId)
    {
        Settings.SetText(DetailsKey, tournament.Write());
        Settings.SetText(RewardsKey, rewards);
        Settings.SetText(StatusKey, tournament.EndTime);
        Settings.SetText(EndKey, tournament.EndTime);
        EventEnd.Store(TrustedEndKey, left);
        Run(tournament, left);
        IsTournamentActivated = true;
        CloudGateway.Instance.CountBegunEvent($"{tournament.TournamentType}_Tournament");
        CloudGateway.Instance.CountLevelTournamentPlayer(eventId);
        AnnounceStart(tournament.TournamentType);
    }

    /// <summary>Lets it run. What is stored of it stays as it is.</summary>
    internal void Run(LevelTournament tournament, TimeSpan left)
    {
        CurrentTournament = tournament;
        if (tournament.LevelSetId.Split('_') is [var tier, var set]) PlayLevelsOf(tier.ToIntOrDefault(0), set.ToIntOrDefault(0));
        Events.FindHardLevels(tournament.LevelSetId, tournament.TournamentType);
        Events.Activate(tournament.TournamentType);
        LevelTournamentClock.Instance.StartTimer(left);
    }

    /// <summary>Who makes or tries levels may choose others than those of the running tournament.</summary>
    internal void PlayLevelsOf(int tier, int set) => (CurrentTier, CurrentSet) = (tier, set);

    // ---- Going on after a new start of the game ----

    public void ResumeTournament()
    {
        if (!IsUnlocked) return;
        if (WaitsForRepeat)
        {
            ResumeRepeat();
            return;
        }

        if (Settings.GetText(StatusKey).Length == 0 || LevelTournament.Read(Settings.GetText(DetailsKey), Settings.GetText(RewardsKey)) is not { IsRunning: true } stored) return;
        var left = EventEnd.TimeLeft(TrustedEndKey, Settings.GetText(EndKey));
        if (left <= TimeSpan.Zero && !IsWon(stored))
        {
            CurrentTournament = stored;
            End();
            return;
        }

        Events.ReadOrder();
        Run(stored, left);
        IsTournamentActivated = true;
        if (Settings.GetText(ReportedKey(stored.TournamentType)) != stored.EndTime) ReportStart();
        AnnounceStart(stored.TournamentType);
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
        UserProfile.Instance.DeleteTournamentProgress();
        if (LevelTournamentClock.Instance.RemainingTime <= 0) EndForGood();
    }

    private void Forget()
    {
        (CurrentTournament, IsTournamentActivated) = (new LevelTournament(), false);
        Events.Leave();
    }

    /// <summary>The last one is over, and nobody plays it any more: the next one may begin.</summary>
    internal void ClearLast()
    {
        UserProfile.Instance.DeleteTournamentProgress();
        Events.EndRepeats();
        CurrentTournament = new LevelTournament();
    }

    /// <summary>It will not be played again.</summary>
    public void EndForGood()
    {
        // Whoever has won it is done with it while its row runs on, also if the clock is set back.
        if (IsRewardOwed || Events.IsRepeat) Settings.SetInt(CloudGateway.FinishedLevelTournamentKey, StoredId.ToIntOrDefault(0));
        RepeatTournamentClock.Instance.StopTimer();
        Events.EndRepeats();
        CloudGateway.Instance.LookForNextEvents();
    }

    /// <summary>Takes it away whatever time is left, and does not let it return.</summary>
    public void End()
    {
        LevelTournamentClock.Instance.StopTimer();
        StopTournament();
    }

    /// <summary>The time is over. What has been won to the end is still paid; who is in a level may finish it.</summary>
    internal void OnTimeOver()
    {
        MapController.ForgetEntries(static one => IsAnnouncement(one.Name));
        if (Events.IsLevelTournamentRunning()) AnnounceEnd(Events.GetCurrentLevelTournament());
        if (IsRewardOwed) return;
        if (Events.IsInTournament)
        {
            StartRoutine(CloseOnMap());
            return;
        }

        var stack = ScreenStack.Instance;
        if (stack != null && IsAnnouncement(stack.PeekScreenName())) stack.OnBackButtonPressed(true);
        StopTournament();
    }

    private static bool IsAnnouncement(string window) => window is "LevelTournament_5_Start" or "LevelTournament_10_Start";

    /// <summary>After a level the map tells it by itself.</summary>
    private static IEnumerator<Wait> CloseOnMap()
    {
        while (Events.IsInTournament && (LevelScreen.Instance == null || !LevelScreen.Instance.IsLevelRunning))
        {
            if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Map)
            {
                ScreenStack.Instance.OpenScreen("LevelTournament_Closed");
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
        if (table != CloudGateway.LevelTournamentTable || !Events.IsLevelTournamentRunning()) return;
        var left = end - CloudSession.GetUtcNow();
        EventEnd.Store(TrustedEndKey, left);
        LevelTournamentClock.Instance.StartTimer(left);
    }

    // ---- Reports ----

    /// <summary>The end of the tournament whose start was reported last.</summary>
    private static string ReportedKey(TournamentType kind) => $"LevelEvent_Endtime_{kind}";

    private static string ReportedAgainKey(TournamentType kind) => ReportedKey(kind) + "_Repeat";

    private void ReportStart()
    {
        if (CurrentTournament.TournamentType == TournamentType.Level_5) Analytics.Instance.LogFiveLevelEventStart(CurrentSet, CurrentTier);
        else Analytics.Instance.LogTenLevelEventStart(CurrentSet, CurrentTier);
    }
}
