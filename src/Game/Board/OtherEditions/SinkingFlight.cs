namespace Pelloria.Game;

/// <summary>Sinks in a bow to where it belongs. No effect of this edition flies so.</summary>
public sealed class SinkingFlight()
    : CurvedFlight(seconds: 1.2f, bendX: (-0.6f, -0.6f), bendY: (-2.5f, -2), angleToPath: 90);
