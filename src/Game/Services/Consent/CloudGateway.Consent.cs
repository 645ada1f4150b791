using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's answers about their data, as their row in the cloud keeps them.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Without a network nothing is sent: the answer on this machine is the one that counts.</summary>
    public void UploadConsent()
    {
        if (!IsCloudAvailable) return;
        FetchPlayerId(status =>
        {
            if (status != RequestStatus.Success) return;
            Upload(AddPlayerChange(ConsentAnswers()));
        });
    }

    private static Row ConsentAnswers()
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

    /// <summary>The player's other devices learn that their data will be erased, or that it will not.</summary>
    public void UploadErasureRequest() => Upload(AddPlayerChange(WishForErasure()));

    private static Row WishForErasure() => new()
    {
        [ErasureRequest.StatusKey] = ErasureRequest.IsPending ? 1 : 0,
        [ErasureRequest.DeadlineKey] = ErasureRequest.IsPending ? Settings.GetText(ErasureRequest.DeadlineKey) : None,
    };

    /// <summary>Looks whether another device has asked for the erasure. Nobody calls it: <see cref="ErasureRequest.Follow"/> tells the player.</summary>
    public void LookForErasureRequest(string playerId)
    {
        if (ConsentController.IsErasureRequested || !IsCloudAvailable) return;
        Online.Ask("look for a wish for erasure", services => services.Tables.Load(AccountRows.Table, new Row { ["Unique_Id"] = playerId }), answer =>
        {
            if (answer.Value is not { } row || row.Number(ErasureRequest.StatusKey) != 1) return;
            ConsentController.NoteErasureRequest(row.Text(ErasureRequest.DeadlineKey));
        });
    }
}
