using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which timed events run, and which levels the one with levels of its own has. Its course is with <see cref="LevelTournamentManager"/>.</summary>
public sealed partial class TournamentManager : Singleton<TournamentManager>
{
    internal const string RepeatKey = "LevelTournament_RepeatModeStatus";

    private const int MostRepeats = 3;

    public List<TournamentTypes> CurrentActiveTournaments = [];

    /// <summary>The player is on the map of the tournament, or in one of its levels.</summary>
    public bool IsTournamentLevelRunning;

    /// <summary>The name of the running tournament's kind.</summary>
    public string RunningTournamentName = "";

    /// <summary>It has been won before: this time its levels are harder.</summary>
    public bool isRepeatMode;

    /// <summary>How often the running tournament may be played again, counted as that is granted.</summary>
    public int RepeatModeCount;

    protected override void OnCreate()
    {
        base.OnCreate();
        TournamentLevelSlotDetails = GameData.Load<TournamentLevelsManager>("TournamentLevels") ?? new TournamentLevelsManager();
        RepeatModeCount = GetCurrentLTRepeatMode();
    }

    // ---- What runs ----

    public static bool IsLevelKind(TournamentTypes type) => type is TournamentTypes.Level_5 or TournamentTypes.Level_10;

    public bool isLevelTournamentRunning() => CurrentActiveTournaments.Exists(IsLevelKind);

    public TournamentTypes GetCurrentLevelTournament() => CurrentActiveTournaments.Contains(TournamentTypes.Level_5) ? TournamentTypes.Level_5
        : CurrentActiveTournaments.Contains(TournamentTypes.Level_10) ? TournamentTypes.Level_10
        : TournamentTypes.None;

    public string GetCurrentRunningLevelTournamentName() => isLevelTournamentRunning() ? GetCurrentLevelTournament().ToString() : "";

    public List<RewardDetails> GetTournamentRewards(TournamentTypes type) =>
        IsLevelKind(type) && CurrentActiveTournaments.Contains(type) ? LevelTournamentManager.Instance.CurrentTournamentDetails.rewards : [];

    internal void Activate(TournamentTypes type)
    {
        if (!CurrentActiveTournaments.Contains(type)) CurrentActiveTournaments.Add(type);
    }

    // ---- Playing it again ----

    public int GetCurrentLTRepeatMode() => Settings.GetText(RepeatKey) is var text && text.LastIndexOf('-') is >= 0 and var dash ? text[(dash + 1)..].TryParseInt(0) : 0;

    /// <summary>Grants one more time, up to three.</summary>
    /// <returns>Whether it has.</returns>
    public bool SetLTRepeatModeStatus()
    {
        RepeatModeCount = GetCurrentLTRepeatMode();
        if (RepeatModeCount >= MostRepeats) return false;
        RepeatModeCount++;
        Settings.SetText(RepeatKey, $"{Settings.GetText(LevelTournamentManager.EndKey)}-{RepeatModeCount}");
        return true;
    }

    /// <summary>The wait for the next time begins; its window has been closed.</summary>
    public void StartRepeatModeTimer() => LevelTournamentManager.Instance.InitLevelTournament_Repeat();
}
