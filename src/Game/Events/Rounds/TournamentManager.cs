using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which timed events run, and how often the levels of the tournament over five or ten levels have returned. What
/// happens in that tournament is with <see cref="LevelTournamentManager"/>.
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

    // ---- The levels of a won tournament return in a harder form ----

    /// <summary>
    /// Settings key: the end of the tournament and how often its levels have returned, such as "2026-05-04 18:30:00-2".
    /// </summary>
    private const string RepeatKey = "LevelTournament_RepeatModeStatus";

    private const int MostRepeats = 3;

    /// <summary>The levels have returned, or are about to: the harder ones are played.</summary>
    public bool IsRepeat => RepeatCount > 0;

    public int RepeatCount
    {
        get
        {
            var text = Settings.GetText(RepeatKey);
            var dash = text.LastIndexOf('-');
            return dash < 0 ? 0 : text[(dash + 1)..].ToIntOrDefault(0);
        }
    }

    /// <summary>Counts that the levels return once more, if they may.</summary>
    /// <returns>False if they have returned three times.</returns>
    public bool TryCountRepeat()
    {
        var count = RepeatCount;
        if (count >= MostRepeats)
            return false;
        Settings.SetText(
            RepeatKey,
            string.Create(CultureInfo.InvariantCulture, $"{StoredLevelTournament.EndTime}-{count + 1}")
        );
        return true;
    }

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
