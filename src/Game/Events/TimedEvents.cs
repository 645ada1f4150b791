using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which timed events run, and whether the player is on the map of the tournament over five or ten levels. The
/// events begin and end in classes of their own, such as <see cref="LevelTournamentManager"/>, which tell this one.
/// </summary>
public sealed class TimedEvents : Singleton<TimedEvents>
{
    private readonly List<TimedEventKind> runningEvents = [];

    /// <summary>The player is on the map of the tournament over five or ten levels, or in one of its levels.</summary>
    public bool IsInTournament { get; private set; }

    internal void EnterTournament() => IsInTournament = true;

    internal void LeaveTournament() => IsInTournament = false;

    // ---- What runs ----

    public IReadOnlyList<TimedEventKind> RunningEvents => runningEvents;

    /// <summary>The event is a tournament over five or ten levels.</summary>
    public static bool IsLevelKind(TimedEventKind type) => type is TimedEventKind.Level_5 or TimedEventKind.Level_10;

    /// <summary>The tournament that runs has five levels, not ten.</summary>
    public bool HasFiveLevels => runningEvents.Contains(TimedEventKind.Level_5);

    public bool IsLevelTournamentRunning() => runningEvents.Exists(IsLevelKind);

    public TimedEventKind GetLevelTournamentKind() =>
        HasFiveLevels ? TimedEventKind.Level_5
        : runningEvents.Contains(TimedEventKind.Level_10) ? TimedEventKind.Level_10
        : TimedEventKind.None;

    /// <returns>"Level_5" or "Level_10"; empty if neither runs. Under this name the player's records of its levels are
    /// stored.</returns>
    public string GetLevelTournamentName() => IsLevelTournamentRunning() ? GetLevelTournamentKind().ToString() : "";

    internal void Activate(TimedEventKind type)
    {
        if (!runningEvents.Contains(type))
            runningEvents.Add(type);
    }

    internal void Deactivate(TimedEventKind type) => runningEvents.Remove(type);

    /// <summary>The tournament over five or ten levels has ended.</summary>
    internal void DeactivateLevelTournament() => Deactivate(GetLevelTournamentKind());
}
