using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's answers about their data, as their row in the cloud keeps them.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>Without a network nothing is sent: the answer on this machine is the one that counts.</summary>
    public void SetGDPRPersonalize()
    {
        if (!MayAsk) return;
        FetchUserCognitoId(status =>
        {
            if (status != RequestStatus.Success) return;
            var (key, data) = (PlayerKey, GDPRController.UserGDPR_Data);
            var answers = new Row
            {
                [nameof(data.ConsentReceived)] = data.ConsentReceived ? 1 : 0,
                [nameof(data.ConsentTimeStamp)] = data.ConsentTimeStamp,
                [nameof(data.GDPR_user)] = data.GDPR_user ? 1 : 0,
                [nameof(data.PrivacyPolicyVersion)] = data.PrivacyPolicyVersion,
                [nameof(data.ads_personalized_status)] = data.ads_personalized_status ? 1 : 0,
                [nameof(data.ads_personalized_modified)] = data.ads_personalized_modified ? 1 : 0,
                [nameof(data.ads_personalized_timeStamp)] = data.ads_personalized_timeStamp,
            };
            Online.Ask("save consent", async services =>
            {
                var row = await services.Tables.Load("PL_UserProfile", key).ConfigureAwait(false) ?? key;
                foreach (var (name, value) in answers) row[name] = value;
                await services.Tables.Save("PL_UserProfile", row).ConfigureAwait(false);
            });
        });
    }
}
