using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports from which advertising campaign the game was installed. This build takes part in none, so nobody starts it.
/// </summary>
public sealed partial class UserProfile
{
    /// <param name="updateUniqueId">The campaign is known already; only the player's id has changed.</param>
    public IEnumerator<Wait> ReportCampaign(bool updateUniqueId)
    {
        const string none = "NA";
        const int accepted = 1,
            refused = 2;
        yield return Wait.Seconds(1.5f);
        if (!ConsentController.AllowsAnalytics)
            yield break;

        // A computer has no id for advertising.
        List<KeyValuePair<string, string>> fields = [new("advertisingid", none)];
        if (!updateUniqueId)
        {
            fields.Add(new("targeturl", Settings.GetText("Facebook_TargetUrl", none)));
            fields.Add(new("ref", Settings.GetText("Facebook_Ref", none)));
            fields.Add(new("url", Settings.GetText("Facebook_Url", none)));
        }

        fields.Add(new("version", AppVersion));
        fields.Add(new("platform", Platform));
        fields.Add(new("uniqueid", PlayerId));
        var reply = SupportServer.Post("/vovavazu/gelvora/glv_api/insertfbcampaign.php", fields);
        yield return reply;
        if (reply.Result is { } answer)
            Settings.SetInt("FetchDeferredAppLinkData", answer == "true" ? accepted : refused);
    }
}
