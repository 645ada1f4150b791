namespace Pelloria.Game;

/// <summary>Sinks in a bow to where it belongs, for effects of other editions of the game.</summary>
public sealed class SinkingFlight()
    : CurvedFlight(seconds: 1.2f, bendX: (-0.6f, -0.6f), bendY: (-2.5f, -2), angleToPath: 90);
