using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Announces a tournament over five or ten levels of its own.</summary>
public sealed class LevelTournamentRow : NumberedEventRow
{
    public int UserLimit;

    /// <summary>"Level_5", "Level_10" or "Random".</summary>
    public string EventType = "";

    /// <summary>If the row leaves the kind to chance, draws it, each time anew.</summary>
    /// <returns>Null if the row names another kind.</returns>
    internal TimedEventKind? ChooseKind()
    {
        if (EventType == "Random")
            return Chance.Range(0, 2) == 0 ? TimedEventKind.Level_5 : TimedEventKind.Level_10;
        var isReadable = Enum.TryParse(EventType, out TimedEventKind kind);
        return isReadable && TimedEvents.IsLevelKind(kind) ? kind : null;
    }
}
