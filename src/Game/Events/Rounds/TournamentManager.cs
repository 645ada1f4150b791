using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which timed events run, and which levels the one with levels of its own has. Its course is with <see cref="LevelTournamentManager"/>.</summary>
public sealed partial class TournamentManager : Singleton<TournamentManager>
{
    internal const string RepeatKey = "LevelTournament_RepeatModeStatus";

    private const int MostRepeats = 3;

    public List<TournamentType> RunningEvents = [];

    /// <summary>The player is on the map of the tournament, or in one of its levels.</summary>
    public bool IsInTournament;

    /// <summary>The name of the running tournament's kind.</summary>
    public string RunningTournamentName = "";

    /// <summary>It has been won before: this time its levels are harder.</summary>
    public bool IsRepeat;

    /// <summary>How often the running tournament may be played again, counted as that is granted.</summary>
    public int RepeatCount;

    protected override void OnCreate()
    {
        base.OnCreate();
        LevelTable = GameData.Load<TournamentLevelTable>("TournamentLevels") ?? new TournamentLevelTable();
        RepeatCount = GetRepeatCount();
    }

    // ---- What runs ----

    public static bool IsLevelKind(TournamentType type) => type is TournamentType.Level_5 or TournamentType.Level_10;

    public bool IsLevelTournamentRunning() => RunningEvents.Exists(IsLevelKind);

    public TournamentType GetCurrentLevelTournament() => RunningEvents.Contains(TournamentType.Level_5) ? TournamentType.Level_5
        : RunningEvents.Contains(TournamentType.Level_10) ? TournamentType.Level_10
        : TournamentType.None;

    public string GetLevelTournamentName() => IsLevelTournamentRunning() ? GetCurrentLevelTournament().ToString() : "";

    public List<RewardItem> GetTournamentRewards(TournamentType type) =>
        IsLevelKind(type) && RunningEvents.Contains(type) ? LevelTournamentManager.Instance.CurrentTournament.Rewards : [];

    internal void Activate(TournamentType type)
    {
        if (!RunningEvents.Contains(type)) RunningEvents.Add(type);
    }

    // ---- Playing it again ----

    public int GetRepeatCount() => Settings.GetText(RepeatKey) is var text && text.LastIndexOf('-') is >= 0 and var dash ? text[(dash + 1)..].ToIntOrDefault(0) : 0;

    /// <summary>Grants one more time, up to three.</summary>
    /// <returns>Whether it has.</returns>
    public bool GrantRepeat()
    {
        RepeatCount = GetRepeatCount();
        if (RepeatCount >= MostRepeats) return false;
        RepeatCount++;
        Settings.SetText(RepeatKey, $"{Settings.GetText(LevelTournamentManager.EndKey)}-{RepeatCount}");
        return true;
    }

    /// <summary>The wait for the next time begins; its window has been closed.</summary>
    public void StartRepeatWait() => LevelTournamentManager.Instance.ResumeRepeat();
}
