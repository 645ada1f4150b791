namespace Pelloria.Engine;

/// <summary>What a track changes of a part, as animation files name it.</summary>
internal enum TrackKind
{
    /// <summary>Its place, counted from where it rests.</summary>
    At,

    /// <summary>Its angle, counted in the same way.</summary>
    Angle,

    /// <summary>A factor to its resting scale.</summary>
    Scale,

    /// <summary>A factor to its resting opacity.</summary>
    Alpha,

    /// <summary>Its picture.</summary>
    Sprite,
}
