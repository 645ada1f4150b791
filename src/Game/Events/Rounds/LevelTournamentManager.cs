using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament over five or ten levels of its own. It is announced, entered on the map, played and paid; then the
/// same levels return up to three times in a harder form, each after a wait. This file begins it, and goes on with it
/// after a new start of the game.
/// </summary>
public sealed partial class LevelTournamentManager : Singleton<LevelTournamentManager>
{
    /// <summary>Settings key: until when the tournament runs. Kept as long as its levels may return.</summary>
    internal const string EndKey = "LevelTournamentEndTime";

    /// <summary>Settings key: the same time, kept only while the levels can be played.</summary>
    internal const string PlayableUntilKey = "LevelTournamentStatus";

    /// <summary>Settings key: the same time by the trusted clock, which a player can't move.</summary>
    private const string TrustedEndKey = "LevelEventCompleteUnbiased";

    /// <summary>
    /// Settings keys: the running tournament as <see cref="LevelTournament.Write"/> writes it, and its rewards.
    /// </summary>
    private const string DetailsKey = "LevelTournamentDetails",
        RewardsKey = "LevelTournamentRewardsDetails";

    /// <summary>Settings keys behind <see cref="IsTold"/> and <see cref="StoredId"/>.</summary>
    private const string ToldKey = "LevelTournamentPopup",
        IdKey = "LevelTournamentId";

    /// <summary>
    /// Settings keys, one for each kind: the player has tapped the tournament's button, so it shows no mark for news.
    /// </summary>
    internal static readonly string[] BadgeKeys = ["badge_level_5", "badge_level_10"];

    /// <summary>
    /// The tournament that the player takes part in, or whose harder levels they wait for. If there is none, its <see
    /// cref="LevelTournament.IsRunning"/> is false.
    /// </summary>
    public LevelTournament CurrentTournament { get; private set; } = new();

    /// <summary>The levels can be played now. False while the player waits for their harder form.</summary>
    public bool AreLevelsOpen { get; private set; }

    /// <summary>
    /// The tier of the levels, for players who have come about as far. It is in the names of their files.
    /// </summary>
    public int CurrentTier { get; private set; } = 1;

    /// <summary>The set of levels within the tier; in the names of their files, too.</summary>
    public int CurrentSet { get; private set; } = 1;

    /// <summary>
    /// Tells the kind of tournament, and whether it runs (it has begun, or the game was started anew) or its time is
    /// over.
    /// </summary>
    public static event Action<TournamentType, bool>? OnRunningChanged;

    public void AnnounceStart(TournamentType type) => Listeners.Call(OnRunningChanged, type, true);

    public void AnnounceEnd(TournamentType type) => Listeners.Call(OnRunningChanged, type, false);

    private static TournamentManager Events => TournamentManager.Instance;

    private static bool IsUnlocked =>
        UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeLevelTournaments;

    // ---- What is stored ----

    /// <summary>The Id of the tournament's row in the cloud; "0" before the first one.</summary>
    internal static string StoredId
    {
        get => Settings.GetText(IdKey, "0");
        private set => Settings.SetText(IdKey, value);
    }

    /// <summary>A window has told the player that the tournament runs.</summary>
    internal static bool IsTold => Settings.Has(ToldKey);

    internal static void NoteTold() => Settings.SetInt(ToldKey, 1);

    /// <summary>
    /// Deletes what the tournament is, how far the player has come, and the points kept for other tournaments.
    /// </summary>
    internal static void DeleteStored()
    {
        Settings.Delete(DetailsKey, PlayableUntilKey, RewardsKey, TournamentManager.OrderKey);
        Settings.Delete(BadgeKeys);
        DeleteProgress();
    }

    // ---- A new one ----

    /// <summary>
    /// The cloud has a tournament that runs now. The player takes part from now on, if they have come far enough.
    /// </summary>
    public void StartLevelTournament(LevelTournamentRow row)
    {
        StoredId = row.Id.ToString(CultureInfo.InvariantCulture);
        if (!IsUnlocked)
            return;
        UserProfile.Instance.DeleteTournamentProgress();
        LeaveCurrent();
        if (KindOf(row.EventType) is not { } kind)
        {
            Log.Warn($"Tournament {row.Id} is of the kind \"{row.EventType}\"");
            return;
        }

        var levels = Events.ChooseLevels(kind);
        var left = DateText.Read(row.EndDate) - CloudSession.GetUtcNow();
        if (left < CloudGateway.ShortestEvent)
            return;
        var tournament = new LevelTournament
        {
            TournamentType = kind,
            TotalLevels = LevelsOf(kind),
            LevelSetId = levels,
            StartTime = row.StartDate,
            EndTime = row.EndDate,
            Rewards = RewardTexts.Read(row.Rewards),
        };
        Begin(tournament, row.Rewards, left, row.Id);
        Settings.SetText(ReportedKey(kind), row.EndDate);
        ReportStart();
    }

    private static int LevelsOf(TournamentType kind) => kind == TournamentType.Level_5 ? 5 : 10;

    private static TournamentType? KindOf(string text)
    {
        if (text == "Random")
            return Chance.Range(0, 2) == 0 ? TournamentType.Level_5 : TournamentType.Level_10;
        return Enum.TryParse(text, out TournamentType kind) && TournamentManager.IsLevelKind(kind) ? kind : null;
    }

    /// <summary>Stores a tournament, and lets its levels be played.</summary>
    /// <param name="rewards">The text of the rewards, such as "Coin_50,HammerPower_1".</param>
    /// <param name="eventId">The Id of its row, which counts the player; 0 when the levels return, which counts
    /// nobody.</param>
    private void Begin(LevelTournament tournament, string rewards, TimeSpan left, int eventId)
    {
        Settings.SetText(DetailsKey, tournament.Write());
        Settings.SetText(RewardsKey, rewards);
        Settings.SetText(PlayableUntilKey, tournament.EndTime);
        Settings.SetText(EndKey, tournament.EndTime);
        EventEnd.Store(TrustedEndKey, left);
        Run(tournament, left);
        AreLevelsOpen = true;
        CloudGateway.Instance.CountBegunEvent($"{tournament.TournamentType}_Tournament");
        CloudGateway.Instance.CountLevelTournamentPlayer(eventId);
        AnnounceStart(tournament.TournamentType);
    }

    /// <summary>Starts the clock, and finds the levels. What is stored stays as it is.</summary>
    internal void Run(LevelTournament tournament, TimeSpan left)
    {
        CurrentTournament = tournament;
        if (tournament.LevelSetId.Split('_') is [var tier, var set])
            PlayLevelsOf(tier.ToIntOrDefault(0), set.ToIntOrDefault(0));
        Events.FindHardLevels(tournament.LevelSetId, tournament.TournamentType);
        Events.Activate(tournament.TournamentType);
        LevelTournamentClock.Instance.StartTimer(left);
    }

    /// <summary>
    /// Chooses the files of the levels. The developer panel may choose others than those of the running tournament.
    /// </summary>
    internal void PlayLevelsOf(int tier, int set) => (CurrentTier, CurrentSet) = (tier, set);

    /// <summary>
    /// Falls back to the last set that has levels, if the makers have named a later one. From then on reports name it,
    /// too.
    /// </summary>
    internal void KeepToSetWithLevels()
    {
        const int lastSet = 2;
        CurrentSet = Math.Min(CurrentSet, lastSet);
    }

    /// <summary>
    /// Goes on with the stored tournament after a new start of the game. If its time is over and its last level has not
    /// been won, it ends.
    /// </summary>
    public void ResumeTournament()
    {
        if (!IsUnlocked)
            return;
        if (WaitsForRepeat)
        {
            ResumeRepeat();
            return;
        }

        var stored = LevelTournament.Read(Settings.GetText(DetailsKey), Settings.GetText(RewardsKey));
        if (!stored.IsRunning || Settings.GetText(PlayableUntilKey).Length == 0)
            return;
        var left = EventEnd.TimeLeft(TrustedEndKey, Settings.GetText(EndKey));
        if (left <= TimeSpan.Zero && !IsWon(stored))
        {
            CurrentTournament = stored;
            End();
            return;
        }

        Events.ReadOrder();
        Run(stored, left);
        AreLevelsOpen = true;
        if (Settings.GetText(ReportedKey(stored.TournamentType)) != stored.EndTime)
            ReportStart();
        AnnounceStart(stored.TournamentType);
    }

    // ---- The developer panel may move the end ----

    protected override void OnEnable() => EventSection.EndChanged += OnEndChanged;

    protected override void OnDisable() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table != CloudGateway.LevelTournamentTable || !Events.IsLevelTournamentRunning())
            return;
        var left = end - CloudSession.GetUtcNow();
        EventEnd.Store(TrustedEndKey, left);
        LevelTournamentClock.Instance.StartTimer(left);
    }

    // ---- Reports ----

    /// <summary>
    /// Settings key: the end of the tournament whose start was reported last, so that each start is reported once.
    /// </summary>
    private static string ReportedKey(TournamentType kind) => $"LevelEvent_Endtime_{kind}";

    /// <summary>The same for levels that have returned.</summary>
    private static string ReportedAgainKey(TournamentType kind) => ReportedKey(kind) + "_Repeat";

    private void ReportStart()
    {
        if (CurrentTournament.TournamentType == TournamentType.Level_5)
            Analytics.Instance.LogFiveLevelEventStart(CurrentSet, CurrentTier);
        else
            Analytics.Instance.LogTenLevelEventStart(CurrentSet, CurrentTier);
    }
}
