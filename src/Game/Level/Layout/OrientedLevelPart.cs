namespace Pelloria.Game;

/// <summary>
/// Keeps a part of a screen in one place in an upright window, and in another in a wide one. Templates use this class:
/// <see cref="OrientedRect"/> does all the work, but is abstract, as others add to it.
/// </summary>
public sealed class OrientedLevelPart : OrientedRect;
