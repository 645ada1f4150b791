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
