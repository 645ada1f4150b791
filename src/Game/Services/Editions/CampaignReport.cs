using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Editions of the game on telephones report by which advertisement a player has come to install it. Nothing in this
/// edition sends the report, as it is advertised nowhere.
/// </summary>
public static class CampaignReport
{
    private const string Unknown = "NA";

    /// <summary>Seconds in which other requests of the start go first.</summary>
    private const float Delay = 1.5f;

    /// <summary>The server's answer, as it is kept in the settings; 0 until there is one.</summary>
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
