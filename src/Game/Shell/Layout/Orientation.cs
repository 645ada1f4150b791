namespace Pelloria.Game;

/// <summary>The two ways in which screens are laid out.</summary>
public enum Orientation
{
    /// <summary>For an upright window.</summary>
    Portrait = 1,

    /// <summary>For a wide window.</summary>
    Landscape = 3,
}
