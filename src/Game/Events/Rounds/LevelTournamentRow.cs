namespace Pelloria.Game;

/// <summary>Announces a tournament over five or ten levels of its own.</summary>
public sealed class LevelTournamentRow : NumberedEventRow
{
    public int UserLimit;

    /// <summary>"Level_5", "Level_10" or "Random".</summary>
    public string EventType = "";
}
