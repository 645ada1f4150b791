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
    internal static void Send(CampaignRow campaign)
    {
        if (!AnalyticsReport.IsAllowed)
            return;
        var row = new Row(RowMapper.ToRow(campaign)) { ["UniqueId"] = UserProfile.PlayerId };
        AnalyticsReport.Send("PL_FacebookCampaignData", row);
    }
}
