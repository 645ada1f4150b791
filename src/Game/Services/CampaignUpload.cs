using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Tells the makers which advertisement has brought the player: as a row of the cloud, and as a form for their web
/// server. Only telephones know one.
/// </summary>
internal static class CampaignUpload
{
    private const string FormPath = "/vovavazu/gelvora/glv_api/insertfbcampaign.php";

    /// <summary>The web server's word for what a device doesn't know.</summary>
    private const string Unknown = "NA";

    internal static void SendToCloud(CampaignRow campaign)
    {
        var row = new Row(RowMapper.ToRow(campaign)) { ["UniqueId"] = UserProfile.PlayerId };
        AnalyticsReport.Send("PL_FacebookCampaignData", row);
    }

    /// <summary>Keeps the server's answer as a setting.</summary>
    internal static IEnumerator<Wait> SendToWebServer(CampaignRow campaign)
    {
        // Settings key: what the server has answered.
        const string answerKey = "FetchDeferredAppLinkData";
        const int accepted = 1,
            refused = 2;
        // The cloud need not be reachable: this server is no part of it.
        if (!ConsentController.AllowsUseOfData)
            yield break;

        var reply = SupportServer.Post(
            FormPath,
            [
                // The game never asks a device for this id.
                new("advertisingid", Unknown),
                new("targeturl", OrUnknown(campaign.TargetUrl)),
                new("ref", OrUnknown(campaign.Ref)),
                new("url", OrUnknown(campaign.Url)),
                new("version", BuildInfo.Version),
                new("platform", BuildInfo.Platform),
                new("uniqueid", UserProfile.PlayerId),
            ]
        );
        yield return reply;
        if (reply.Result is { } answer)
            Settings.SetInt(answerKey, answer == "true" ? accepted : refused);
    }

    private static string OrUnknown(string text) => text.Length > 0 ? text : Unknown;
}
