namespace Pelloria.Game;

/// <summary>Sinks in a bow to where it belongs. Other editions of the game have effects that fly so.</summary>
public sealed class SinkingFlight()
    : CurvedFlight(seconds: 1.2f, bendX: (-0.6f, -0.6f), bendY: (-2.5f, -2), angleToPath: 90);
