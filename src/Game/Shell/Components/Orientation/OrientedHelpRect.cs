namespace Pelloria.Game;

/// <summary>Puts an element of a help screen in one place in an upright window, and in another in a wide one.</summary>
public sealed class OrientedHelpRect : OrientedRect;
