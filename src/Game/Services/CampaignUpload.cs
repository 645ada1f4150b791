using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The advertisement that brought a player, as a row of the cloud. The members are named like its columns.
/// </summary>
public sealed class CampaignRow
{
    public string Ref { get; init; } = "";

    public string TargetUrl { get; init; } = "";

    public string Url { get; init; } = "";
}

/// <summary>Tells the makers which advertisement has brought the player. Only telephones know one.</summary>
internal static class CampaignUpload
{
    /// <summary>The server's word for what a device doesn't know.</summary>
    private const string Unknown = "NA";

    internal static void Send(CampaignRow campaign)
    {
        if (!AnalyticsReport.IsAllowed)
            return;
        var row = new Row(RowMapper.ToRow(campaign)) { ["UniqueId"] = UserProfile.PlayerId };
        AnalyticsReport.Send("PL_FacebookCampaignData", row);
    }

    /// <summary>Tells the makers' web server, too, and keeps its answer.</summary>
    internal static IEnumerator<Wait> Report(CampaignRow campaign)
    {
        const string answerKey = "FetchDeferredAppLinkData";
        const int accepted = 1,
            refused = 2;
        if (!ConsentController.AllowsAnalytics)
            yield break;

        var reply = SupportServer.Post(
            "/vovavazu/gelvora/glv_api/insertfbcampaign.php",
            [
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
