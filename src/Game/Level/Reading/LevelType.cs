namespace Pelloria.Game;

/// <summary>
/// The forms that a level can have. Each has a document of its own, see <see cref="LevelForms.Find"/>. Files
/// keep the numbers.
/// </summary>
public enum LevelType
{
    Regular = 0,

    /// <summary>Even easier than <see cref="Alternate"/>.</summary>
    SuperEasy = 1,

    /// <summary>Easier than the regular form.</summary>
    Alternate = 2,

    /// <summary>For players who hardly lose.</summary>
    MediumPlus = 3,

    /// <summary>For players who have lost often.</summary>
    Special = 4,
}
