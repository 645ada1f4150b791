namespace Pelloria.Game;

/// <summary>The stars of the introductory level, on their way to the portal and then to level 1 on the map.</summary>
public sealed class StarFlight() : CurvedFlight(seconds: 0.9f, bendX: (-2, 2), bendY: (-0.6f, 0.6f));
