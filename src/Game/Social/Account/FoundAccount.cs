using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player to whom an account leads, as a login has found out.</summary>
/// <param name="PlayerId">
/// The player's id: that of their files on this device, or else that of their row in the cloud. Empty for a new
/// account, unless that once led to a row which is gone: then the id of that row.
/// </param>
/// <param name="State">What is known of them.</param>
/// <param name="Row">
/// Their row in the cloud, or that which has come furthest, if there are several. Null for none.
/// </param>
internal sealed record FoundAccount(string PlayerId, AccountState State, Row? Row)
{
    /// <summary>
    /// False if a guest plays here whose progress could not be saved: they could never come back for it, so nobody
    /// may take their place.
    /// </summary>
    public bool MayTakeOver { get; init; } = true;
}
