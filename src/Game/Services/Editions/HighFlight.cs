namespace Pelloria.Game;

/// <summary>Rises in a high bow, for effects of other editions of the game.</summary>
public sealed class HighFlight() : CurvedFlight(seconds: 1, bendY: (2.5f, 2.5f));
