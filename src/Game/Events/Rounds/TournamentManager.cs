using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which timed events run, and whether the player is in one with levels of its own. What happens there is with
/// <see cref="LevelTournamentManager"/>.
/// </summary>
public sealed partial class TournamentManager : Singleton<TournamentManager>
{
    private readonly List<TournamentType> runningEvents = [];

    public IReadOnlyList<TournamentType> RunningEvents => runningEvents;

    /// <summary>The player is on the map of the tournament over five or ten levels, or in one of its levels.</summary>
    public bool IsInTournament { get; private set; }

    internal void Enter() => IsInTournament = true;

    internal void Leave() => IsInTournament = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        LevelTable = GameData.Load<TournamentLevelTable>("TournamentLevels") ?? new TournamentLevelTable();
    }

    // ---- What runs ----

    /// <summary>The event is a tournament over five or ten levels.</summary>
    public static bool IsLevelKind(TournamentType type) => type is TournamentType.Level_5 or TournamentType.Level_10;

    /// <summary>The tournament that runs has five levels, not ten.</summary>
    public bool HasFiveLevels => runningEvents.Contains(TournamentType.Level_5);

    public bool IsLevelTournamentRunning() => runningEvents.Exists(IsLevelKind);

    public TournamentType GetCurrentLevelTournament() =>
        RunningEvents.Contains(TournamentType.Level_5) ? TournamentType.Level_5
        : RunningEvents.Contains(TournamentType.Level_10) ? TournamentType.Level_10
        : TournamentType.None;

    /// <returns>"Level_5" or "Level_10"; empty if neither runs. Under this name the player's records of its levels are
    /// stored.</returns>
    public string GetLevelTournamentName() => IsLevelTournamentRunning() ? GetCurrentLevelTournament().ToString() : "";

    public List<RewardItem> GetTournamentRewards(TournamentType type) =>
        IsLevelKind(type) && RunningEvents.Contains(type)
            ? LevelTournamentManager.Instance.CurrentTournament.Rewards
            : [];

    internal void Activate(TournamentType type)
    {
        if (!runningEvents.Contains(type))
            runningEvents.Add(type);
    }

    /// <returns>False if it did not run.</returns>
    internal bool Deactivate(TournamentType type) => runningEvents.Remove(type);

    // ---- The tournament over five or ten levels ends, or waits ----

    /// <summary>Ends the tournament over five or ten levels. Its levels will not return any more.</summary>
    internal void EndLevelTournament()
    {
        StoredLevelTournament.DeleteReturning();
        Settings.Delete(RepeatKey);
        // If both kinds run, the other one goes on.
        if (!Deactivate(TournamentType.Level_5))
            Deactivate(TournamentType.Level_10);
    }

    /// <summary>The player has closed the window of the treasure, and begins to wait for the harder levels.</summary>
    public void StartRepeatWait() => LevelTournamentManager.Instance.ResumeRepeat();
}
