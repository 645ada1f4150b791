namespace Pelloria.Game;

/// <summary>Rises in a high bow. Specials of other editions of the game fly so to their cells.</summary>
public sealed class HighFlight() : CurvedFlight(seconds: 1, bendY: (2.5f, 2.5f));
