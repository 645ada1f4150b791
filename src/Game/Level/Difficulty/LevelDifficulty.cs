namespace Pelloria.Game;

/// <summary>
/// How hard a level is, by the share of plays in which a simple player wins it. The file LevelDifficulties.json has
/// these names.
/// </summary>
public enum LevelDifficulty
{
    Easy = 1,
    EasyMedium = 2,
    Medium = 3,
    MediumPlus = 4,
    Hard = 5,
    Special = 6,

    /// <summary>A grade that has not been read from its file yet.</summary>
    NotDefined = 7,
}
