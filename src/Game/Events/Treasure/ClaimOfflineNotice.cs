namespace Pelloria.Game;

/// <summary>
/// Tells the player that a treasure can't be claimed without a connection. It waits for them on the map. The text
/// stands in the window's template, and <see cref="MapNotice"/> closes the window.
/// </summary>
public sealed class ClaimOfflineNotice : MapNotice { }
