namespace Pelloria.Game;

/// <summary>The five leagues, from the lowest to the highest. Settings store the numbers.</summary>
public enum LeagueType
{
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Emerald = 4,
    Ruby = 5,
}
