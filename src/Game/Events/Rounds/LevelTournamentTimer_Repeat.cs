namespace Pelloria.Game;

/// <summary>Until that tournament can be played again.</summary>
public sealed class LevelTournamentTimer_Repeat : Singleton<LevelTournamentTimer_Repeat>
{
    public double RemainingTime_Repeat;
}
