namespace Pelloria.Game;

/// <summary>
/// Who is known on this device, as it was when the login began. Each player is known by their rows in the cloud.
/// </summary>
/// <param name="Current">Who plays here.</param>
/// <param name="Former">Who has played here, and left their progress.</param>
/// <param name="UnsavedGuest">
/// What a guest who plays here has still to save in the cloud; null if it is no guest, or if nothing is to be uploaded.
/// </param>
internal sealed record DevicePlayers(KnownRows Current, IReadOnlyList<KnownRows> Former, UnsavedPlayer? UnsavedGuest)
{
    /// <summary>Copies who is known now: an account is looked up beside the game, which goes on.</summary>
    internal static DevicePlayers Capture()
    {
        var unsavedGuest = NextPlayerChoice.IsGuest ? LeavingPlayer.CollectUnsaved() : null;
        return new DevicePlayers(KnownRows.Current, ArchiveOwners.All, unsavedGuest);
    }
}
