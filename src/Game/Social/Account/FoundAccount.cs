using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player to whom an account leads, as a login has found out.</summary>
/// <param name="PlayerId">The id of the account's player; if they have left something on this device, the one under
/// which it lies. Empty for a new account.</param>
/// <param name="State">What is known of them.</param>
/// <param name="Row">Their row in the cloud; null without one. An account may have several, and this one has come
/// furthest.</param>
internal sealed record FoundAccount(string PlayerId, AccountState State, Row? Row)
{
    /// <summary>
    /// False if a guest plays here whose progress could not be saved: they could never come back for it, so nobody
    /// may take their place.
    /// </summary>
    public bool MayTakeOver { get; init; } = true;
}
