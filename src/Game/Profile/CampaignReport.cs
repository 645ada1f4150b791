using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports from which advertising campaign the game was installed. This build takes part in none, so nobody sends it.
/// </summary>
public static class CampaignReport
{
    private const string Unknown = "NA";

    /// <summary>Seconds in which other requests of the start go first.</summary>
    private const float Delay = 1.5f;

    /// <summary>What the settings say of the server's answer.</summary>
    private const int Accepted = 1,
        Refused = 2;

    /// <param name="isCampaignKnown">The server knows the campaign; only the player's id has changed.</param>
    public static IEnumerator<Wait> Send(bool isCampaignKnown)
    {
        yield return Wait.Seconds(Delay);
        if (!ConsentController.AllowsAnalytics)
            yield break;

        // A computer has no id for advertising.
        List<KeyValuePair<string, string>> fields = [new("advertisingid", Unknown)];
        if (!isCampaignKnown)
        {
            fields.Add(new("targeturl", Settings.GetText("Facebook_TargetUrl", Unknown)));
            fields.Add(new("ref", Settings.GetText("Facebook_Ref", Unknown)));
            fields.Add(new("url", Settings.GetText("Facebook_Url", Unknown)));
        }

        fields.Add(new("version", BuildInfo.Version));
        fields.Add(new("platform", BuildInfo.Platform));
        fields.Add(new("uniqueid", UserProfile.PlayerId));
        var reply = SupportServer.Post("/vovavazu/gelvora/glv_api/insertfbcampaign.php", fields);
        yield return reply;
        if (reply.Result is { } answer)
            Settings.SetInt("FetchDeferredAppLinkData", answer == "true" ? Accepted : Refused);
    }
}
