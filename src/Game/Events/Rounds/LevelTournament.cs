namespace Pelloria.Game;

/// <summary>The running tournament over levels of its own: its kind and how many levels it has.</summary>
public sealed class LevelTournament
{
    public int totalLevels = 5;
    public TournamentTypes tournamentType = TournamentTypes.Level_5;
}
