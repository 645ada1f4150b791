namespace Pelloria.Game;

/// <summary>
/// The forms that a level can have. Each has a document of its own, see <see cref="LevelForms.Find"/>. Files
/// keep the numbers.
/// </summary>
public enum LevelType
{
    Regular = 0,
    SuperEasy = 1,
    Alternate = 2,
    MediumPlus = 3,

    /// <summary>For players who have lost often.</summary>
    Special = 4,
}
