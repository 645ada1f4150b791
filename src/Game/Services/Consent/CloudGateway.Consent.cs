using Pelloria.Platform;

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
            if (status != RequestStatus.Success)
                return;
            Upload(AddPlayerChange(ConsentColumns()));
        });
    }

    private static Row ConsentColumns()
    {
        var data = ConsentController.Consent;
        return new Row
        {
            [nameof(data.ConsentReceived)] = data.ConsentReceived ? 1 : 0,
            [nameof(data.ConsentTimeStamp)] = data.ConsentTimeStamp,
            [nameof(data.GDPR_user)] = data.GDPR_user ? 1 : 0,
            [nameof(data.PrivacyPolicyVersion)] = data.PrivacyPolicyVersion,
            [nameof(data.ads_personalized_status)] = data.ads_personalized_status ? 1 : 0,
            [nameof(data.ads_personalized_modified)] = data.ads_personalized_modified ? 1 : 0,
            [nameof(data.ads_personalized_timeStamp)] = data.ads_personalized_timeStamp,
        };
    }
}
