namespace Pelloria.Game;

/// <summary>What <see cref="LeagueChangeWindow"/> says, as ids of texts.</summary>
/// <param name="Title">The heading.</param>
/// <param name="Text">Says what has happened. After a rise and as a welcome it names the league.</param>
/// <param name="ReportedName">What analytics call the window then.</param>
internal sealed record LeagueChangeMessage(string Title, string Text, string ReportedName)
{
    public static readonly LeagueChangeMessage Risen = new("txt_congratulations", "txt_leagueUp", "league_upgrade"),
        Fallen = new("txt_sory", "txt_leagueDown", "league_downgrade"),
        Stayed = new("txt_welldone", "txt_Sameleague", "league_samestatus"),
        Welcomed = new("txt_congratulations", "txt_leagueWelcome", "league_upgrade");

    public static LeagueChangeMessage Of(LeagueChange change) =>
        change switch
        {
            LeagueChange.Rises => Risen,
            LeagueChange.Falls => Fallen,
            _ => Stayed,
        };
}
