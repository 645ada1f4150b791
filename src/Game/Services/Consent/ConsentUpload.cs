namespace Pelloria.Game;

/// <summary>Writes into the player's row in the cloud what they have agreed to.</summary>
internal static class ConsentUpload
{
    /// <summary>
    /// Does nothing without a network or an id of the player, and is not tried again: the answer on this machine is the
    /// one that counts.
    /// </summary>
    internal static void Send()
    {
        if (!CloudAccess.IsAvailable)
            return;
        PlayerIdentity.Fetch(status =>
        {
            if (status == RequestStatus.Success)
                PendingUpload.Send(PendingChanges.AddForPlayer(ConsentController.Consent.ToColumns()));
        });
    }
}
