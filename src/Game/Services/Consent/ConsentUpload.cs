namespace Pelloria.Game;

/// <summary>Writes into the player's row in the cloud what they have agreed to.</summary>
internal static class ConsentUpload
{
    /// <summary>
    /// Without a network, or if the player can get no id, their row in the cloud is not changed, now or later: the
    /// answer on this machine is the one that counts. Otherwise it is sent until it has arrived.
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
