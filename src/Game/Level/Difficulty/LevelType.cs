namespace Pelloria.Game;

/// <summary>
/// The forms that a level can have. The game's own levels have documents for <see cref="Regular"/> and
/// <see cref="Special"/> only, see <see cref="LevelForms.Find"/>. Players' files keep the names.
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
