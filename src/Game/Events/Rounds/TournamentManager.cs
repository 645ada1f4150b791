using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which timed events run, and which levels the one with levels of its own has. Its course is with <see cref="LevelTournamentManager"/>.</summary>
public sealed partial class TournamentManager : Singleton<TournamentManager>
{
    internal const string RepeatKey = "LevelTournament_RepeatModeStatus";

    private const int MostRepeats = 3;

    private readonly List<TournamentType> runningEvents = [];

    public IReadOnlyList<TournamentType> RunningEvents => runningEvents;

    /// <summary>The player is on the map of the tournament, or in one of its levels.</summary>
    public bool IsInTournament { get; private set; }

    internal void Enter() => IsInTournament = true;

    internal void Leave() => IsInTournament = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        LevelTable = GameData.Load<TournamentLevelTable>("TournamentLevels") ?? new TournamentLevelTable();
    }

    // ---- What runs ----

    public static bool IsLevelKind(TournamentType type) => type is TournamentType.Level_5 or TournamentType.Level_10;

    public bool IsLevelTournamentRunning() => runningEvents.Exists(IsLevelKind);

    public TournamentType GetCurrentLevelTournament() => RunningEvents.Contains(TournamentType.Level_5) ? TournamentType.Level_5
        : RunningEvents.Contains(TournamentType.Level_10) ? TournamentType.Level_10
        : TournamentType.None;

    public string GetLevelTournamentName() => IsLevelTournamentRunning() ? GetCurrentLevelTournament().ToString() : "";

    public List<RewardItem> GetTournamentRewards(TournamentType type) =>
        IsLevelKind(type) && RunningEvents.Contains(type) ? LevelTournamentManager.Instance.CurrentTournament.Rewards : [];

    internal void Activate(TournamentType type)
    {
        if (!runningEvents.Contains(type)) runningEvents.Add(type);
    }

    /// <returns>False if it did not run.</returns>
    internal bool Deactivate(TournamentType type) => runningEvents.Remove(type);

    // ---- Playing it again ----

    /// <summary>The running tournament has been won before: its levels are harder.</summary>
    public bool IsRepeat => RepeatCount > 0;

    /// <summary>How often the running tournament has returned, or is about to. It is stored as "end-count".</summary>
    public int RepeatCount => Settings.GetText(RepeatKey) is var text && text.LastIndexOf('-') is >= 0 and var dash ? text[(dash + 1)..].ToIntOrDefault(0) : 0;

    /// <summary>Grants one more time, up to three.</summary>
    /// <returns>Whether it has.</returns>
    public bool GrantRepeat()
    {
        var count = RepeatCount;
        if (count >= MostRepeats) return false;
        Settings.SetText(RepeatKey, string.Create(CultureInfo.InvariantCulture, $"{Settings.GetText(LevelTournamentManager.EndKey)}-{count + 1}"));
        return true;
    }

    /// <summary>The tournament will not return any more.</summary>
    internal void EndRepeats()
    {
        LevelTournamentManager.DeleteRepeat();
        // At most one of the two ends.
        if (!Deactivate(TournamentType.Level_5)) Deactivate(TournamentType.Level_10);
    }

    /// <summary>The wait for the next time begins; its window has been closed.</summary>
    public void StartRepeatWait() => LevelTournamentManager.Instance.ResumeRepeat();
}
