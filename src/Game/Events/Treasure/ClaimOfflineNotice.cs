namespace Pelloria.Game;

/// <summary>
/// Tells the player that a treasure can't be claimed without a connection. It waits for them on the map.
/// </summary>
public sealed class ClaimOfflineNotice : MapNotice { }
