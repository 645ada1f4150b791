using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Announces a tournament over five or ten levels of its own.</summary>
public sealed class LevelTournamentRow : NumberedEventRow
{
    public int UserLimit;

    /// <summary>"Level_5", "Level_10" or "Random".</summary>
    public string EventType = "";

    /// <summary>If the row leaves the kind to chance, draws it.</summary>
    /// <returns>Null if the row names another kind.</returns>
    internal TournamentType? ChooseKind()
    {
        if (EventType == "Random")
            return Chance.Range(0, 2) == 0 ? TournamentType.Level_5 : TournamentType.Level_10;
        var isReadable = Enum.TryParse(EventType, out TournamentType kind);
        return isReadable && TournamentManager.IsLevelKind(kind) ? kind : null;
    }
}
