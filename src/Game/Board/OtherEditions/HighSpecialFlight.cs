namespace Pelloria.Game;

/// <summary>A special that rises in a high bow. No special of this edition flies so.</summary>
public sealed class HighSpecialFlight() : CurvedFlight(seconds: 1, bendY: (2.5f, 2.5f));
