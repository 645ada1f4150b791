namespace Pelloria.Game;

/// <summary>Of the tournament over levels of its own.</summary>
public sealed class LevelTournamentTimer : Singleton<LevelTournamentTimer>
{
    public double RemainingTime;
}
