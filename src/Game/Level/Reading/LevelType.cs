namespace Pelloria.Game;

/// <summary>The forms that a level can have. The number stands in files.</summary>
public enum LevelType
{
    Regular = 0,
    SuperEasy = 1,
    Alternate = 2,
    MediumPlus = 3,

    /// <summary>For players who have lost often.</summary>
    Special = 4,
}

/// <summary>After how many lost tries the levels of a range get their special form.</summary>
public sealed class SpecialFormRetries(int min, int max, int retries)
{
    public int Min = min, Max = max, Retries = retries;
}
