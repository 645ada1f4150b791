namespace Pelloria.Game;

// Choices that the package behind UtilityPack takes as numbers.

/// <summary>Where on the screen a short message appears.</summary>
public enum ToastGravity
{
    Default = 0,
    TopLeft = 1,
    TopCenter = 2,
    TopRight = 3,
    CenterLeft = 4,
    Center = 5,
    CenterRight = 6,
    BottomLeft = 7,
    BottomCenter = 8,
    BottomRight = 9,
}

/// <summary>How long a short message stays.</summary>
public enum ToastDuration
{
    Long = 1,
    Short = 2,
}

/// <summary>What kind of value the system has stored for the game.</summary>
public enum PreferenceType
{
    Integer = 1,
    Float = 2,
    Long = 3,
    String = 4,
    Boolean = 5,
}
