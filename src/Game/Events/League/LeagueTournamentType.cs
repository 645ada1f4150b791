namespace Pelloria.Game;

/// <summary>Tournaments with a list of the best.</summary>
public enum LeagueTournamentType
{
    Blast = 1,
    Star = 2,
    None = 3,
}
