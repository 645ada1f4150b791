using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Writes into the player's row in the cloud what they have agreed to, and whether they want their data erased.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Does nothing without a network: the answer on this machine is the one that counts.</summary>
    public void UploadConsent()
    {
        if (!IsCloudAvailable) return;
        FetchPlayerId(status =>
        {
            if (status != RequestStatus.Success) return;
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

    /// <summary>The player's other devices learn by this that their data will be erased, or that it will not.</summary>
    public void UploadErasureRequest() => Upload(AddPlayerChange(ErasureColumns()));

    private static Row ErasureColumns() => new()
    {
        [ErasureRequest.StatusKey] = ErasureRequest.IsPending ? 1 : 0,
        [ErasureRequest.DeadlineKey] = ErasureRequest.IsPending ? Settings.GetText(ErasureRequest.DeadlineKey) : None,
    };

    /// <summary>
    /// Looks whether another device of the player has asked for the erasure. Nobody calls this today: <see cref="ErasureRequest.Follow"/> finds
    /// it out.
    /// </summary>
    public void LookForErasureRequest(string playerId)
    {
        if (ErasureElsewhere.IsRequested || !IsCloudAvailable) return;
        Online.Ask("look for a wish for erasure", services => services.Tables.Load(AccountRows.Table, new Row { ["Unique_Id"] = playerId }), answer =>
        {
            if (answer.Value is not { } row || row.Number(ErasureRequest.StatusKey) != 1) return;
            ErasureElsewhere.Note(row.Text(ErasureRequest.DeadlineKey));
        });
    }
}
