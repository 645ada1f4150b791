namespace Pelloria.Game;

/// <summary>Holds an element of the level's screen at its place for the window's shape.</summary>
public sealed class OrientedLevelPart : OrientedRect;
