namespace Pelloria.Game;

/// <summary>Writes into the player's row in the cloud what they have agreed to.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Does nothing without a network: the answer on this machine is the one that counts.</summary>
    public void UploadConsent()
    {
        if (!IsCloudAvailable)
            return;
        FetchPlayerId(status =>
        {
            if (status == RequestStatus.Success)
                Upload(AddPlayerChange(ConsentController.Consent.ToColumns()));
        });
    }
}
