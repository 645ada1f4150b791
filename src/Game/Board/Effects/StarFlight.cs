namespace Pelloria.Game;

/// <summary>Stars on the map and at the end of the first level.</summary>
public sealed class StarFlight() : CurvedFlight(seconds: 0.9f, bendX: (-2, 2), bendY: (-0.6f, 0.6f));
